/*
 * Answers three independent yes-or-no questions about an action type, each by looking it up in its
 * own fixed set. The sets are built once, when the class is first used, and don't change
 * afterwards. They overlap without containing each other, so one answer can't be derived from
 * another: Heal is in all three, Hex only among the support skills. A type that no set lists gets
 * false from each method, without an error, so a new skill has to be entered in every set that
 * should apply to it.
 */
using System.Collections.Frozen;
using static Brindlefog.ActionType;

namespace Brindlefog;

/// <summary>
/// Groups skills, so that minions know in a fight whom to approach and when to retreat. These lists don't follow from what a skill does:
/// a frozen orb damages enemies and still counts as support.
/// </summary>
public static class AvatarActionTypeUtil
{
    static readonly FrozenSet<ActionType> supportSkills = FrozenSet.ToFrozenSet(
    [
        Fortitude, RallyingCry, EnduringCry, Hex, Fear, Summon, Anger, InspiringCry, Haste, Rend, Flee, Heal, Panic, Scatter,
        Impale, SlowAura, MassHeal, FrozenOrb, Debilitate, EpicCry, Retract, PercentageHeal, Camouflage, SmokeBomb, LightBones,
        DeadlyPrecision, ShieldsUp, WeightlessBones, Curse, FeelingWeak, StrongHooves, MedusasStaff, MagicalHerbs, Voodoo,
        Disguise, BlueFeathers, RedFeathers, GnashTeeth, Bloodhound, SeeingRed, DemonicAura, SpookySlurp, StrongCurrent,
        GoWithTheFlow, PiranhaThrow, Harden, GaiasBlessing, RockyCompanion, Overload, ThundrousLightning, SpiritsOfTheAncestors,
        Reiki, BeguilingInfluence, SmellOfFlesh, EternalShield, Berserker, Paramedic, ProtectTheWeak, SkeletonShield,
        FuryOfTheUndead, Rage, HardSkin, Rush, TribalCall, ClearView, LittleHelper, CallOfWisdom, CallOfStrength, AncientSpell,
        CleansingFire, BoilingBlood, HotAura, IgnitingHowl, FlamingHowl, Parry, DemonicLeader, ReFreeze, ThickIce, Neigh,
        AlgaeSnack, ReptileFury, RockHardScales, AncientLight, SkillfulDodging, PowerFromTheOcean, SlipperyBody, IceArmor,
        WarTrumpet,
    ]);

    /// <summary>
    /// Not a subset of the support skills: LifeDrain and MagiciansTrust are listed here but not
    /// there, so a check for support alone misses them.
    /// </summary>
    static readonly FrozenSet<ActionType> healingSkills = FrozenSet.ToFrozenSet(
    [
        Heal, LifeDrain, MassHeal, PercentageHeal, MagicalHerbs, MagiciansTrust, Reiki, Paramedic, CleansingFire, ReFreeze,
        AlgaeSnack,
    ]);

    /// <summary>
    /// Healing doesn't imply an entry here: LifeDrain and Reiki heal by the set above, yet
    /// IsTargetingAllies returns false for them.
    /// </summary>
    static readonly FrozenSet<ActionType> skillsForAllies = FrozenSet.ToFrozenSet(
    [
        Fortitude, RallyingCry, EnduringCry, Summon, Anger, InspiringCry, Haste, Heal, MassHeal, EpicCry, Retract,
        PercentageHeal, Camouflage, MagicalHerbs, BlueFeathers, GnashTeeth, Bloodhound, MagiciansTrust, SpiritsOfTheAncestors,
        Paramedic, ProtectTheWeak, SkeletonShield, FuryOfTheUndead, Rage, HardSkin, Rush, TribalCall, ClearView, LittleHelper,
        CallOfWisdom, CallOfStrength, AncientSpell, CleansingFire, BoilingBlood, HotAura, IgnitingHowl, FlamingHowl, Parry,
        DemonicLeader, ReFreeze, ThickIce, Neigh, AlgaeSnack, ReptileFury, RockHardScales, AncientLight, SkillfulDodging,
        PowerFromTheOcean, SlipperyBody, IceArmor, WarTrumpet,
    ]);

    public static bool IsSupportSkill(ActionType type) => supportSkills.Contains(type);

    public static bool IsHealingSkill(ActionType type) => healingSkills.Contains(type);

    /// <summary>
    /// False means only that the type isn't listed, which also holds for a type unknown to this
    /// class.
    /// </summary>
    public static bool IsTargetingAllies(ActionType type) => skillsForAllies.Contains(type);
}
