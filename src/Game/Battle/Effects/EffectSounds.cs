/*
 * Maps the type of an effect to the name of the sound that EffectList.Apply plays when a unit
 * receives the effect. Types in one arm share a sound, so changing a name affects the whole group.
 */
namespace Brindlefog;

static class EffectSounds
{
    /// <summary>
    /// Bleed, Burn, Poison, DelayedDamage and Splash end in the null arm, as would a new type
    /// without an entry here.
    /// </summary>
    public static string? Of(EffectType type) => type switch
    {
        EffectType.Anger or EffectType.Fear or EffectType.Panic or EffectType.PowerDrainDebuff or EffectType.Hex =>
            "Debuff:Curse",
        EffectType.Fortitude or EffectType.ResistanceDrainBuff or EffectType.Inspiration or EffectType.PowerDrainBuff
            or EffectType.Haste or EffectType.Precision or EffectType.Reflect => "Buff:Magic",
        EffectType.Impale or EffectType.ResistanceDrainDebuff or EffectType.Blind => "Debuff:Magic",
        EffectType.Slow or EffectType.Earthquake or EffectType.Weaken or EffectType.Stun or EffectType.Paralysis
            or EffectType.Petrify or EffectType.Attract => "Debuff:Slow",
        EffectType.Blessing or EffectType.Cheering or EffectType.Camouflage => "Buff:Aura",
        EffectType.Agility => "Heal:Aura",
        EffectType.Heal => "Heal:Magic",
        EffectType.ElectricShock => "Hit:Shock",
        _ => null,
    };
}
