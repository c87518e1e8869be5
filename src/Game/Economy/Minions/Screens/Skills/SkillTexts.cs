/*
 * Finds the localization keys for the title and description of a skill. Of first checks the types
 * whose texts are written out, and builds the keys of the others from a stem. GetStem takes that
 * stem from otherStems if the type is listed there; otherwise it derives it from the enum name,
 * and withUnderscores decides whether the words are separated. The keys therefore depend on the
 * spelling of the enum members, so renaming a member changes its keys unless otherStems or Of
 * lists it.
 */
using System.Collections.Frozen;
using System.Text.RegularExpressions;
using static Brindlefog.ActionType;

namespace Brindlefog;

/// <summary>
/// Localization keys of skills: "avatars_skills_", a stem, and "_title" or "_description". The stem is the skill's name in
/// lower case, with underscores only for the skills listed here.
/// </summary>
static partial class SkillTexts
{
    /// <summary>
    /// Membership changes the key: FireRain is listed and gives "avatars_skills_fire_rain_title",
    /// but without its entry it would give "avatars_skills_firerain_title". A new skill with
    /// several words belongs here only if its keys have underscores.
    /// </summary>
    static readonly FrozenSet<ActionType> withUnderscores = FrozenSet.ToFrozenSet(
    [
        DemonicHowl, MagiciansTrust, MagiciansCurse, SpookySlurp, BrackishWater, SpreadingFlames, ToxicSpores, GaiasBlessing,
        RockyCompanion, SpiritsOfTheAncestors, BeguilingInfluence, HeavyRock, MassiveBoulder, GranitBlast, TurboPebble,
        DecayingBreath, SmellOfFlesh, EternalShield, FlameArrow, FrostArrow, ProtectTheWeak, GlimpseOfDeath, DarkHowl,
        SkeletonShield, FuryOfTheUndead, RazorWhip, ThornWhip, ForcefulFlail, HardSkin, RazorEdge, TribalCall, SharpEdge,
        HailStorm, ClearView, MagicSparkle, LittleHelper, CallOfWisdom, CallOfStrength, AncientSpell, EmberShot, HotStone,
        FireRain, CleansingFire, BoilingBlood, HotAura, IgnitingHowl, FlamingHowl, MeanGesture, DemonFrenzy, DemonicLeader,
        GreatOldConfusion, DrainingMadness, OverwhelmingDread, TerrifyingPresence, PerfumeCloud, LightningBall, BlindPerseverance,
        ToxicShot, ParalysedByFear, WarmGreetings, HelpFromHell, BurningBright, ThickIce, IceSpear, ProtectiveShards, SharpBlades,
        HeavyMetal, MeltingMercury, DarkCloud, RollingThunder, IcicleShot, ElectricEel, SpikedEel, FeedingFrenzy, ToxicSplash,
        MudSplash, AlgaeSnack, FastBite, UnrelentingJaws, ReptileFury, RockHardScales, NecroticSiphon, DustyBones, AncientLight,
        SandInTheEyes, SkillfulDodging, PowerFromTheOcean, ToxicFluid, SlipperyBody, StickyGoo,
    ]);

    /// <summary>Stems that differ from the name, because texts are shared or keys are spelt differently.</summary>
    static readonly FrozenDictionary<ActionType, string> otherStems = new Dictionary<ActionType, string>
    {
        [PercentageHeal] = "percentual_heal",
        [ChainLightning] = "chain",
        [ThundrousLightning] = "thoundrous_lightning",
        [ChillingPresence] = "chilling_resence",
        [Bloodlust] = "blood_lust",
        [Quicksand] = "quick_sand",
        [Daggers] = "dagger",
        [IceAxe] = "precisionshot",
        [IceArmor] = "fortitude",
        [TooCool] = "slowaura",
        [LooseIcicles] = "boulderbomb",
        [WarTrumpet] = "rallyingcry",
        [DemolishingTusk] = "impale",
        [ShellThrust] = "scatter",
    }.ToFrozenDictionary();

    /// <summary>Returns localization keys. Those that are written out here don't follow the pattern.</summary>
    public static (string Title, string Description) Of(ActionType type) => type switch
    {
        Damage => ("Damage", "Deals Damage"),
        MagiciansCurse => (LC.AVATARS_SKILLS_MAGICIANS_CURSE_TITLE, LC.AVATARS_SKILLS_MAGICIANS_CURSE_DESCRIPTIONS),
        Petrify => (LC.AVATARS_SKILLS_PETRIFY_TITLE, LC.AVATARS_SKILLS_PETRIFY_DESCRIPTION),
        Splash => (LC.AVATARS_SKILLS_SPLASH_TITLE, LC.AVATARS_SKILLS_SPLASH_DESCRIPTION),
        GetOverHere => (LC.AVATARS_SKILLS_GETOVERHERE_TITLE, LC.AVATARS_SKILLS_GETOVERHERE_DESCRIPTION),
        InkSplat => (LC.AVATARS_SKILLS_INKSPLAT_TITLE, LC.AVATARS_SKILLS_INKSPLAT_DESCRIPTION),
        _ => ($"avatars_skills_{GetStem(type)}_title", $"avatars_skills_{GetStem(type)}_description"),
    };

    /// <summary>
    /// An entry in otherStems wins and is used as it stands, since only the derived name is put in
    /// lower case; entries must be lower case already. Underscores go in before that step because
    /// the pattern looks for capitals: SandInTheEyes becomes "Sand_In_The_Eyes", then
    /// "sand_in_the_eyes". The invariant culture keeps the keys the same in every language.
    /// </summary>
    static string GetStem(ActionType type) => otherStems.GetValueOrDefault(type)
        ?? (withUnderscores.Contains(type) ? WordStart().Replace($"{type}", "_") : $"{type}").ToLowerInvariant();

    /// <summary>
    /// Matches the empty position before each capital except at the start, so Replace inserts an
    /// underscore and removes no letter.
    /// </summary>
    [GeneratedRegex("(?<!^)(?=[A-Z])")]
    private static partial Regex WordStart();
}
