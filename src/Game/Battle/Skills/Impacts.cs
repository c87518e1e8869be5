namespace Brindlefog;

/// <summary>
/// What the skills in <see cref="ActionFactory"/> can do to a target. Effects have the duration of the skill and the strength of
/// the hit, unless stated otherwise.
/// </summary>
static class Impacts
{
    const float Epsilon = 1e-5f;

    public static readonly Impact
        Angers = Gives(EffectType.Anger),
        Hastens = Gives(EffectType.Haste),
        Fortifies = Gives(EffectType.Fortitude),
        Inspires = Gives(EffectType.Inspiration),
        Blesses = Gives(EffectType.Blessing),
        Sharpens = Gives(EffectType.Precision),
        MakesNimble = Gives(EffectType.Agility),
        Hides = Gives(EffectType.Camouflage),
        ClosesShell = Gives(EffectType.Reflect),
        HealsOverTime = Gives(EffectType.Heal),
        Frightens = Gives(EffectType.Fear),
        Panics = Gives(EffectType.Panic),
        Hexes = Gives(EffectType.Hex),
        Impales = Gives(EffectType.Impale),
        Weakens = Gives(EffectType.Weaken),
        Shocks = Gives(EffectType.ElectricShock),
        Slows = Gives(EffectType.Slow),
        Shakes = Gives(EffectType.Earthquake),
        Blinds = Gives(EffectType.Blind),
        Stuns = Gives(EffectType.Stun),
        Paralyses = Gives(EffectType.Paralysis),
        Bleeds = Gives(EffectType.Bleed),
        Burns = Gives(EffectType.Burn),
        Poisons = Gives(EffectType.Poison),
        // In percent. A petrified unit can't act at all, whatever the value is.
        PinsDown = Gives(EffectType.Slow, value: 99),
        Petrifies = Gives(EffectType.Petrify, value: 99),
        DrainsPower = Drains(EffectType.PowerDrainBuff, EffectType.PowerDrainDebuff),
        DrainsResistance = Drains(EffectType.ResistanceDrainBuff, EffectType.ResistanceDrainDebuff);

    public static void Damages(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.ReceiveDamage(DamageResult.Roll(skill, value, skill.Source));

    /// <summary>Hits one second later.</summary>
    public static void Splashes(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.ApplyEffect(new DelayedDamageEffect(EffectType.Splash, 1, value, skill.Source, skill));

    public static void Heals(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.ReceiveHealing(new HealingResult(value));

    /// <summary>The value is a percentage of the target's maximum health.</summary>
    public static void HealsPercentage(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.ReceiveHealing(new HealingResult(target.MaxHealth * value / 100));

    /// <summary>Heals the owner once for each target.</summary>
    public static void HealsOwner(ActionBehaviour skill, IBattleTarget target, float value) =>
        (skill.Source as IBattleTarget)?.ReceiveHealing(new HealingResult(value));

    /// <summary>The skill's duration is used as the distance.</summary>
    public static void PushesAway(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.KnockBack(GetShove(skill, skill.Source.Position, target.Position));

    /// <summary>The skill's duration is used as the distance.</summary>
    public static void PullsNear(ActionBehaviour skill, IBattleTarget target, float value) =>
        target.KnockBack(GetShove(skill, target.Position, skill.Source.Position));

    /// <summary>Pulls the target right in front of the owner. If it can't be moved, the owner takes a step towards it.</summary>
    public static void Hooks(ActionBehaviour skill, IBattleTarget target, float value)
    {
        const float distance = 1, stunDuration = 1, damageDelay = 0.3f;
        var own = skill.Source.Position with { Z = target.Position.Z };
        var destination = own + GetDirection(own, target.Position) * distance;
        if (target.CanBeMoved)
            target.MoveTo(destination);
        else
            skill.Source.MoveTo(destination);
        target.ApplyEffect(Effect.Create(EffectType.Stun, stunDuration, value, skill.Source));
        target.ApplyEffect(Effect.Create(EffectType.DelayedDamage, damageDelay, value, skill.Source));
    }

    /// <summary>Pulls the target towards the owner over the skill's duration, until only a small gap is left.</summary>
    public static void Attracts(ActionBehaviour skill, IBattleTarget target, float value)
    {
        const float gap = 2;
        var distance = gap + ((skill.Source as IBattleTarget)?.Radius ?? 0);
        var from = skill.Source.Position;
        if (distance >= Vector3.Distance(from, target.Position))
            return;
        // Only a mark on the target, so the target itself is its source.
        target.ApplyEffect(Effect.Create(EffectType.Attract, skill.Duration, value, target));
        target.MoveOverTime(from + GetDirection(from, target.Position) * distance, skill.Duration);
    }

    static Impact Gives(EffectType effect, float? value = null) => (skill, target, hit) =>
        target.ApplyEffect(Effect.Create(effect, skill.Duration, value ?? hit, skill.Source));

    /// <summary>Weakens the target and strengthens the owner.</summary>
    static Impact Drains(EffectType gain, EffectType loss) => (skill, target, value) =>
    {
        skill.Source.ApplyEffect(Effect.Create(gain, skill.Duration, value, skill.Source));
        target.ApplyEffect(Effect.Create(loss, skill.Duration, value, skill.Source));
    };

    static Vector3 GetDirection(Vector3 from, Vector3 to)
    {
        var offset = to - from;
        var length = offset.Length();
        return length <= Epsilon ? Vector3.Zero : offset / length;
    }

    /// <summary>
    /// The length is the skill's duration, but at most the distance between the two, minus 0.5. If they are between 0.25 and 0.5
    /// apart, it is negative, and the shove goes slightly the other way.
    /// </summary>
    static Vector3 GetShove(ActionBehaviour skill, Vector3 from, Vector3 to)
    {
        const float gap = 0.5f;
        var length = Math.Min(skill.Duration, Vector3.Distance(from, to));
        return GetDirection(from, to) * (length > gap / 2 ? length - gap : length);
    }
}
