/*
 * Turns a skill into a title, a description and a list of values, each with its number now and
 * after an upgrade. ForAction looks up the texts and the rows by the skill's type, lets each row
 * make its value from the two versions of the skill, and appends the values of a summoned helper
 * if there is one. The table is built once, and adding a type of skill means giving it an entry
 * there, as a type without one makes ForAction throw.
 */
using System.Collections;
using static Brindlefog.ActionType;
using static Brindlefog.SkillStatDescription;

namespace Brindlefog;

/// <summary>
/// The texts and values that every screen shows for a skill. The label of each value must match what a hit does with it in
/// <see cref="ActionFactory"/>.
/// </summary>
/// <param name="Name">The localization key of the title.</param>
/// <param name="Description">The localization key of the description.</param>
/// <param name="SkillStatDescriptions">In the order in which they are shown.</param>
public sealed record SkillDescription(string Name, string Description, IReadOnlyList<ISkillStatDescription> SkillStatDescriptions)
{
    /// <summary>
    /// Each entry becomes a call of Table.Add: first the rows, in the order in which they are
    /// shown, then the types that share them. Fireball, for example, gets damage over time,
    /// duration and range, while GetOverHere shows its range before its damage. A type may stand in
    /// one entry only. A second one would throw while this field is initialized, and so make the
    /// whole class unusable, not just that skill.
    /// </summary>
    static readonly Table table = new()
    {
        // Damage.
        { [ForDamage, ForRange], Roundhouse, PrecisionShot, Chain, Flood, IceShard, InkSplat, AxeThrow, SwingingSword, BurningSkull,
            DemonicAura, DemonicCircle, HatchetToss, RockThrow, FireStorm, LickingFlames, AcidPuddles, ChainLightning, DecayingBreath,
            Ectoplasma, HailStorm, FireRain, OverwhelmingDread, IceSpear, HeavyMetal, DustyBones, IceAxe },
        { [ForDamage, ForRange, ForTargets], Damage, ElectricShock, FanShot, BoulderBomb, Splash, BeehiveThrow, TopazOrb, DarkWave,
            HeavyEarth, SpreadingFlames, FanBlast, MassiveBoulder, TurboPebble, HotStone, IcicleShot, Daggers, LooseIcicles },
        { [ForDamage, ForArea, ForRange, ForTargets], Barrage, LightningBall, BurningBright },
        { [ForDamage, ForTargets], Scatter, SkullSlam, BullsStrike, GoWithTheFlow, ForcefulFlail, ShellThrust },
        { [ForDamage, ForDuration], Attract, MedusasStaff, SmokeBomb, EmberShot, PerfumeCloud, DarkCloud, SandInTheEyes },
        { [ForDamage, ForDuration, ForRange], DemonicForce, FrozenOrb, ImmobilizingPunch, Petrify, BullsStomp, ColdSphere, FrostArrow },
        { [ForDamage, ForDuration, ForRange, ForTargets], StunningHit, Earthquake, HeavyHit, HeavyRock, Paralysis, ParalysedByFear,
            Groundshaker, Smash, RollingThunder, ElectricEel, MudSplash },
        { [ForRange, ForDuration, ForDamage], GetOverHere },
        { [ForDamage, ForBuff, ForDebuff, ForDuration], Kleptomaniac },

        // Damage over time.
        { [ForRange, ForDamageOverTime], FlameArrow },
        { [ForDamageOverTime, ForDuration, ForRange], FireShot, Fireball, Curse, RubyOrb, BrackishWater, ToxicSpores, GranitBlast,
            WarmGreetings },
        { [ForDamageOverTime, ForDuration, ForRange, ForTargets], Rend, PiranhaThrow, SmellOfFlesh, ThornWhip, RazorEdge, ToxicShot,
            FeedingFrenzy, ToxicSplash, FastBite, ToxicFluid },
        { [ForDamageOverTime, ForDuration, ForRange, ForArea], LifeDrain, DrainingMadness, Bloodlust },

        // Weaker opponents.
        { [ForDebuff, ForDuration, ForRange], Fear, Panic, Howl, RedFeathers, DemonicHowl, ThundrousLightning, GlimpseOfDeath, DarkHowl,
            Haunting, Roarrr, TerrifyingPresence, ChillingPresence },
        { [ForDebuff, ForDuration, ForRange, ForTargets], Impale, SharpTeeth, SwordThrust, RazorWhip, SharpEdge, DemonFrenzy,
            SharpBlades, SpikedEel, UnrelentingJaws, DemolishingTusk, Debilitate, Voodoo, MeanGesture, StickyGoo, SlowAura, Quicksand,
            TooCool },
        { [ForDuration, ForRange], Hex, SpookySlurp, BeguilingInfluence, Possession, MagicSparkle, Hypnosis, GreatOldConfusion },

        // Stronger allies, and healing.
        { [ForBuff, ForDuration], Fortitude, Anger, Haste, Retract, Camouflage, LightBones, DeadlyPrecision, ShieldsUp, WeightlessBones,
            StrongHooves, Disguise, GnashTeeth, SeeingRed, StrongCurrent, Harden, Overload, EternalShield, Berserker, SkeletonShield,
            FuryOfTheUndead, Rage, HardSkin, Rush, ClearView, BoilingBlood, Parry, BlindPerseverance, ThickIce, ProtectiveShards,
            ReptileFury, RockHardScales, SkillfulDodging, SlipperyBody, IceArmor, Bulldoze },
        { [ForBuff, ForDuration, ForRange], EpicCry, BlueFeathers, SpiritsOfTheAncestors, PowerFromTheOcean },
        { [ForBuff, ForDuration, ForRange, ForTargets], RallyingCry, EnduringCry, InspiringCry, Bloodhound, GaiasBlessing, TribalCall,
            CallOfWisdom, CallOfStrength, IgnitingHowl, FlamingHowl, DemonicLeader, Neigh, AncientLight, WarTrumpet },
        { [ForBuff, ForRange], ProtectTheWeak },
        { [ForBuff, ForDebuff, ForDuration], FeelingWeak, MagiciansCurse, StaringEye, DeepRoots, DrainedBattery, NecroticSiphon },
        { [ForHeal], BackupRibcage, HotAura, ReFreeze, MeltingMercury, Cumulus, AlgaeSnack },
        { [ForHeal, ForRange], Heal, Paramedic, CleansingFire },
        { [ForHeal, ForDuration, ForRange, ForTargets], MassHeal },
        { [ForPercentageHeal, ForRange], PercentageHeal, MagicalHerbs, MagiciansTrust, Reiki },

        // Helpers. The values are those of the summoned minion.
        { [], Summon, RockyCompanion, LittleHelper, AncientSpell, HelpFromHell },
    };

    /// <summary>
    /// Makes one value from the two versions of a skill. The table holds these functions and not
    /// finished values, because the numbers are known only when ForAction is called.
    /// </summary>
    delegate SkillStatDescription Row(IAction current, IAction next);

    /// <param name="next">The skill after an upgrade, or the same again if there is none.</param>
    /// <param name="summon">The helper that the skill summons, or null.</param>
    /// <param name="summonLevel">The helper's upgrade level.</param>
    public static SkillDescription ForAction(
        IAction current, IAction next, IAvatarDescription? summon = null, int summonLevel = 0)
    {
        var (name, description) = SkillTexts.Of(current.EffectType);
        // The type of the current skill alone decides which rows appear; the next one only
        // supplies the second number. If both are the same skill, as for one that is being
        // offered, both numbers come from the same source.
        var rows = table[current.EffectType].Select(ISkillStatDescription (row) => row(current, next));
        // The skill's own values come first, then the helper's. Summon has an empty entry in the
        // table, so it shows just the three values of its helper, and no values at all if none is
        // given.
        return new(name, description, [.. rows, .. summon is null ? [] : DescribeSummon(summon, summonLevel)]);
    }

    static ISkillStatDescription[] DescribeSummon(IAvatarDescription summon, int level)
    {
        // Health is rounded down before it is formatted, so 120.9 is passed on as 120. Attack and
        // speed keep their fractions, and the pattern decides how they are shown.
        return
        [
            Describe(LC.AVATARS_STATS_ATTACK, "#,##0.#", upgrades => summon.AttackActionAtLevel(upgrades).Value),
            Describe(LC.AVATARS_STATS_HP, "#,##0", upgrades => MathF.Floor(summon.HealthValueAtLevel(upgrades))),
            Describe(LC.AVATARS_STATS_SPEED, "0.##", summon.SpeedValueAtLevel),
        ];

        MultipleValueSkillStatDescription Describe(string name, string pattern, Func<int, float> value)
        {
            // Both texts are worked out whenever they are read, not here. The next value is that
            // of one level more: a helper at level 0 is compared with itself at level 1.
            return new(name, () => Format(level), () => Format(level + 1));

            string Format(int upgrades) => Stringonicer.MakePreciseNumberString(value(upgrades), pattern);
        }
    }

    /// <summary>Maps each type of skill to its rows.</summary>
    sealed class Table : IEnumerable
    {
        /// <summary>
        /// All types of one entry share the same array, so changing it for one would change it for
        /// the others.
        /// </summary>
        readonly Dictionary<ActionType, Row[]> rows = [];

        /// <summary>
        /// A missing type throws instead of giving an empty list, which is a valid entry for skills
        /// that only summon.
        /// </summary>
        public Row[] this[ActionType type] => rows.TryGetValue(type, out var result)
            ? result
            : throw new ArgumentOutOfRangeException(nameof(type), type, "No rows are defined for this type of skill.");

        /// <summary>
        /// The rows stand before the types because a params parameter has to be the last one.
        /// </summary>
        public void Add(Row[] rowsOfTypes, params ReadOnlySpan<ActionType> types)
        {
            // Dictionary.Add refuses a key that is already there, so a type listed twice is
            // noticed and doesn't silently replace the earlier rows.
            foreach (var type in types)
                rows.Add(type, rowsOfTypes);
        }

        /// <summary>
        /// C# allows the initializer syntax of the table only for types that implement IEnumerable.
        /// Lookups go through the indexer instead.
        /// </summary>
        IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();
    }
}
