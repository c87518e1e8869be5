/*
 * Turns the type of a configured skill into a behaviour that a fight can run. The helpers at the
 * bottom, such as Melee and Shot, run while the static table is built and return delegates that
 * hold just impacts, looks and numbers. ForAction finds the delegate by the action's EffectType
 * and calls it with a new SkillSlot, so two users of the same skill share a delegate but not a
 * behaviour. It doesn't test whether the type has an entry; IsKnown answers that from the same
 * table.
 */
using static Brindlefog.ActionType;
using static Brindlefog.Impacts;
using Look = Brindlefog.ProjectileType;

namespace Brindlefog;

/// <summary>
/// Defines for each kind of skill how it reaches its targets and what it does to them. The strength, range, duration and cooldown
/// come from the configuration of each minion.
/// </summary>
public static class ActionFactory
{
    /// <summary>
    /// An entry starts with the delegate, followed by the types that use it, so a new skill that
    /// fits a group needs just its name there. ActionType.FanShot and ActionType.Chain are written
    /// in full because the bare names mean the helper methods of this class. Types and impacts are
    /// both imported statically, so an impact needs a name that no ActionType member has, as with
    /// Attract and Attracts; otherwise the bare name is ambiguous.
    /// </summary>
    static readonly SkillTable skills = new()
    {
        // Melee attacks on enemies in range. A shell reflects them.
        { Melee(Damages), Damage, Roundhouse, SwingingSword, DemonicCircle, DemonicAura, IceSpear, HeavyMetal },
        { Melee(Bleeds), Rend, SmellOfFlesh, FeedingFrenzy, FastBite, ThornWhip, RazorEdge },
        { Melee(Damages, Poisons), AcidPuddles },
        { Melee(PinsDown, Damages), ImmobilizingPunch, BullsStomp },
        { Melee(Damages, PushesAway), Scatter, SkullSlam, BullsStrike, GoWithTheFlow, ForcefulFlail, ShellThrust },
        { Melee(TargetChoice.Farthest, Petrifies, Damages), Petrify, MedusasStaff },

        // Spells on enemies in range.
        { Spell(Damages), Flood, FireStorm, HailStorm, FireRain, OverwhelmingDread, ElectricShock, TopazOrb, DarkWave, FanBlast },
        { Spell(Damages, Shakes), Earthquake, Groundshaker, Smash, MudSplash },
        { Spell(Damages, Stuns), StunningHit, HeavyHit, RollingThunder },
        { Spell(Damages, Paralyses), Paralysis },
        { Spell(Damages, Shocks), ElectricEel },
        { Spell(Damages, Attracts), Attract },
        { Spell(Damages, DrainsPower), StaringEye, DeepRoots, DrainedBattery, NecroticSiphon, Kleptomaniac },
        { Spell(DrainsResistance), FeelingWeak, MagiciansCurse },
        { Spell(Slows), SlowAura, Quicksand, TooCool },
        { Spell(Weakens), Debilitate, Howl, Voodoo, DemonicHowl, DarkHowl, MeanGesture },
        { Spell(Frightens), Fear, RedFeathers, ThundrousLightning, TerrifyingPresence, ChillingPresence },
        { Spell(Panics), Panic, GlimpseOfDeath, Haunting, Roarrr },
        { Spell(Hexes), Hex, SpookySlurp, BeguilingInfluence, Possession, MagicSparkle, Hypnosis, GreatOldConfusion },
        { Spell(Impales), Impale, SharpTeeth, SwordThrust, RazorWhip, SharpEdge, DemonFrenzy, SharpBlades, SpikedEel,
            UnrelentingJaws, DemolishingTusk },
        { Spell(HealsOwner), BackupRibcage, HotAura, ReFreeze, MeltingMercury, Cumulus, AlgaeSnack },
        { slot => new SplashActionBehaviour(slot) { TargetChoice = TargetChoice.Farthest, TargetImpacts = [Splashes] }, Splash },
        { slot => new SummonActionBehaviour(slot), Summon, RockyCompanion, LittleHelper, AncientSpell, HelpFromHell },

        // Cries for the allies in range, never for the user itself.
        { Cry(Angers), RallyingCry, TribalCall, CallOfStrength, IgnitingHowl, Neigh, AncientLight, WarTrumpet },
        { Cry(Fortifies), EnduringCry, Bloodhound, GaiasBlessing },
        { Cry(Inspires), InspiringCry, CallOfWisdom, FlamingHowl, DemonicLeader },
        { Cry(Blesses), EpicCry, BlueFeathers, SpiritsOfTheAncestors },
        { Cry(HealsOverTime), MassHeal },

        // Help for the most wounded ally, possibly the user itself.
        { Aid(Heals), Heal, Paramedic, CleansingFire },
        { Aid(HealsPercentage), PercentageHeal, MagicalHerbs, MagiciansTrust, Reiki },

        // For the user alone.
        { Self(Fortifies), Fortitude, ShieldsUp, Harden, SkeletonShield, HardSkin, Parry, ThickIce, ProtectiveShards,
            RockHardScales, IceArmor },
        { Self(Angers), Anger, GnashTeeth, SeeingRed, Berserker, FuryOfTheUndead, Rage, BoilingBlood, ReptileFury },
        { Self(Hastens), Haste, WeightlessBones, StrongHooves, Rush },
        { Self(MakesNimble), LightBones, Disguise, StrongCurrent, Overload, SkillfulDodging, SlipperyBody },
        { Self(Sharpens), DeadlyPrecision, ClearView, BlindPerseverance },
        { Self(Blesses), PowerFromTheOcean },
        { Self(Angers, Hastens), Bulldoze },
        { Self(ClosesShell), Retract, EternalShield },
        { Self(Hides), Camouflage },

        // Projectiles that follow their target. The numbers are their speed and the height of their arc.
        { Shot(Look.Spear, 10, 1, Damages), PrecisionShot },
        { Shot(Look.Axe, 10, 1, Damages), AxeThrow, HatchetToss },
        { Shot(Look.Skull, 10, 1, Damages), BurningSkull },
        { Shot(Look.Boulder_Normal, 10, 1, Damages), RockThrow },
        { Shot(Look.FireShot, 10, 1, Damages), LickingFlames },
        { Shot(Look.Pebbel, 10, 1, Damages), TurboPebble },
        { Shot(Look.MagicPoisonProjectile, 10, 1, Damages), DecayingBreath },
        { Shot(Look.Ectoplasma, 5, 0, Damages), Ectoplasma },
        { Shot(Look.Bone, 9, 2, Damages), DustyBones },
        { Shot(Look.IceAxe, 9, 2, Damages), IceAxe },
        { Shot(Look.Piranha, 8, 1, Damages, Bleeds), PiranhaThrow },
        { Shot(Look.FireShot, 6, 2, Burns), FireShot },
        { Shot(Look.FlameArrow, 8, 1, Burns), FlameArrow },
        { Shot(Look.FireBomb, 8, 2, Burns), WarmGreetings },
        { Shot(Look.FireyPoisonProjectile, 8, 0, Poisons), Curse, BrackishWater, ToxicSpores },
        { Shot(Look.MagicPoisonProjectile, 8, 1, Poisons), ToxicShot },
        { Shot(Look.ToxicHorseShoe, 8, 0, Poisons), ToxicSplash },
        { Shot(Look.MagicPoisonProjectile, 8, 0, Poisons), ToxicFluid },
        { Shot(Look.FrostArrow, 8, 1, Damages, Slows), FrostArrow },
        { Shot(Look.FireyPoisonProjectile, 10, 0, Damages, Stuns), ParalysedByFear },
        { Shot(Look.StickyGoo, 8, 0, Frightens), StickyGoo },
        { Shot(Look.InkSplat, 8, 2, Blinds, Damages), InkSplat },
        { Shot(Look.DemonicForce, 4, 0, Damages, PullsNear), DemonicForce },
        { Shot(TargetChoice.Weakest, Look.GetOverHere, 10, 0, Hooks), GetOverHere },
        { Shot(ActionTarget.Own, Look.yellow_spark, 8, 0, Fortifies), ProtectTheWeak },
        { FanShot(Look.Dart), ActionType.FanShot },
        { FanShot(Look.FireBomb), SpreadingFlames },
        { FanShot(Look.Icicle), IcicleShot },
        { FanShot(Look.Knife), Daggers },
        { Chain(Look.ChainLightning, 5, getNextValue: (value, health) => value - health), ActionType.Chain, ChainLightning },
        { Chain(Look.IceShard, 8, getNextValue: (value, health) => value / 2), IceShard },
        { slot => new LifeDrainActionBehaviour(slot, CreateSettings(slot, Look.LifeDrain, 5, 0, isHoming: true)), LifeDrain,
            DrainingMadness, Bloodlust },

        // Projectiles that fly to a position. A target that has left it isn't hit.
        { Throw(Look.Arrow, 8, 3, Damages), Barrage },
        { Throw(Look.ChainLightning, 6, 0, Damages), LightningBall },
        { Throw(Look.FireShot, 8, 0, Damages), BurningBright },
        { Throw(Look.FireOrb, 2, 0, Burns), Fireball, RubyOrb },
        { Throw(Look.FireBomb, 2, 0, Burns), GranitBlast },
        { Throw(Look.FrozenOrb, 2, 0, Damages, Slows), FrozenOrb, ColdSphere },
        { Throw(Look.SmokeBomb, 8, 1, Damages, Blinds), SmokeBomb, EmberShot },
        { Throw(Look.Perfume, 8, 2, Damages, Blinds), PerfumeCloud },
        { Throw(Look.DarkCloud, 8, 1, Damages, Blinds), DarkCloud },
        { Throw(Look.Sand, 8, 1, Damages, Blinds), SandInTheEyes },
        { Throw(Look.Boulder_Shard, 2, 0, Damages, Stuns), HeavyRock },
        { Throw(Look.Boulder_Spike, 2, 0, Damages, Weakens), MassiveBoulder },
        { Boulder([Look.Boulder_Normal, Look.Boulder_Spike, Look.Boulder_Bomb], 6, 1, Look.Boulder_Shard), BoulderBomb, HeavyEarth },
        { Boulder([Look.Beehive], 6, 1, Look.Beehive_Shard), BeehiveThrow },
        { Boulder([Look.FireOrb], 6, 2, Look.FireOrb), HotStone },
        { Boulder([Look.Icicle], 8, 1, Look.Boulder_Shard), LooseIcicles },
    };

    /// <summary>Whether a skill of this kind can be used in a fight. Only fleeing can't.</summary>
    public static bool IsKnown(ActionType type) => skills.Contains(type);

    /// <param name="boostFunc">Returns the owner's current multiplier for this skill.</param>
    /// <param name="hitAction">Called with the chosen targets each time the skill takes effect.</param>
    /// <param name="specialActionType">The origin of the skill.</param>
    public static ActionBehaviour ForAction(
        IActionSource source, IAction action, Func<float> boostFunc, Action<ActionType, IReadOnlyList<IBattleTarget>> hitAction,
        SpecialActionType specialActionType) =>
        skills[action.EffectType](new(source, action, boostFunc, hitAction, specialActionType));

    /// <summary>
    /// The impacts are a params array and must come last, so the choice gets an overload instead of
    /// a default value. Impacts can read one hit differently: in Melee(PinsDown, Damages) with a
    /// value of 40, the damage is rolled from 40, but the slow is 99.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Melee(params Impact[] impacts) => Melee(TargetChoice.Nearest, impacts);

    /// <summary>
    /// PushesAway reads the skill's duration as a distance, so a timed effect in the same entry
    /// would share that number. With a duration of 3 and a target 2 away, the shove is 2 - 0.5 =
    /// 1.5; with a duration of 1 it is 0.5.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Melee(TargetChoice choice, params Impact[] impacts) => slot =>
        new InstantActionBehaviour(slot) { IsMelee = true, TargetChoice = choice, TargetImpacts = impacts };

    /// <summary>
    /// Leaves side, choice and IsMelee as ActionBehaviour sets them. Impacts on the owner depend on
    /// the targets too: HealsOwner with a value of 10 and three targets heals three times 10, and
    /// without a target nothing.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Spell(params Impact[] impacts) => slot =>
        new InstantActionBehaviour(slot) { TargetImpacts = impacts };

    /// <summary>
    /// The value isn't shared out among the allies: a MassHeal of 12 on three allies gives 12 to
    /// each, while LifeDrain would give them 4 each.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Cry(params Impact[] impacts) => slot =>
        new InstantActionBehaviour(slot) { TargetSide = ActionTarget.Own, TargetImpacts = impacts };

    /// <summary>
    /// The unit of the value depends on the impact. Heals takes 20 as 20 points; HealsPercentage
    /// takes it as 20 percent, which is 30 points for a maximum health of 150. The owner's boost is
    /// already in the value, so it raises the percentage as well.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Aid(params Impact[] impacts) => slot =>
        new InstantActionBehaviour(slot) { TargetSide = ActionTarget.Own, TargetChoice = TargetChoice.MostWounded, TargetImpacts = impacts };

    /// <summary>
    /// Needs no side or choice, because SelfBuffActionBehaviour replaces the search for targets and
    /// hits its owner. Impacts in one entry share value and duration: Bulldoze with a value of 30
    /// gives anger and haste of 30 for the same time.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Self(params Impact[] impacts) => slot =>
        new SelfBuffActionBehaviour(slot) { TargetImpacts = impacts };

    /// <summary>
    /// The type of the first argument selects the overload: a look alone, a TargetChoice or an
    /// ActionTarget.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Shot(Look look, float speed, float arc, params Impact[] impacts) =>
        Shot(TargetChoice.Nearest, look, speed, arc, impacts);

    /// <summary>
    /// The settings are created inside the lambda because they need the range of the slot's action.
    /// The hit reaches its target wherever that has moved; an area above 0 adds the units around
    /// it, without hitting the target twice.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Shot(
        TargetChoice choice, Look look, float speed, float arc, params Impact[] impacts) => slot =>
        new ProjectileActionBehaviour(slot, CreateSettings(slot, look, speed, arc, isHoming: true)) { TargetChoice = choice, TargetImpacts = impacts };

    /// <summary>
    /// The effect is created on arrival with the full duration of the skill, so the flight takes
    /// nothing from it.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Shot(
        ActionTarget side, Look look, float speed, float arc, params Impact[] impacts) => slot =>
        new ProjectileActionBehaviour(slot, CreateSettings(slot, look, speed, arc, isHoming: true)) { TargetSide = side, TargetImpacts = impacts };

    /// <summary>
    /// Without homing, Arrive skips the direct hit and searches just the area around the
    /// destination, so the skill needs an area above 0 to hit anything. One projectile flies per
    /// target: two targets standing together in the area can each be hit by both.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Throw(Look look, float speed, float arc, params Impact[] impacts) => slot =>
        new ProjectileActionBehaviour(slot, CreateSettings(slot, look, speed, arc, isHoming: false)) { TargetImpacts = impacts };

    /// <summary>
    /// The first settings are for the middle projectile, the second for the two at the sides. Just
    /// the first target counts, and the skill's area plays no part. The sides carry the full value
    /// and land 25 degrees off: for a target 10 away that is about 4.3 beside it, but for one 2
    /// away about 0.87, within their hit radius of 1, so it can be hit three times.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> FanShot(Look look) => slot =>
        new FanShotActionBehaviour(slot, CreateSettings(slot, look, 12, 1, isHoming: true), CreateSettings(slot, look, 12, 1, isHoming: false))
        {
            TargetImpacts = [Damages],
        };

    /// <summary>
    /// The next value is worked out from the health before the hit and used if the target dies.
    /// With value - health, a hit of 100 on a health of 30 jumps on with 70, while a kill with
    /// exactly 100 on 100 leaves 0 and ends the chain. Halving gives 100, 50, 25, so there the
    /// chain ends when a target survives or no other is in range.
    /// </summary>
    static Func<SkillSlot, ActionBehaviour> Chain(Look look, float speed, Func<float, float, float> getNextValue) => slot =>
        new ChainActionBehaviour(slot, CreateSettings(slot, look, speed, 1, isHoming: true), getNextValue)
        {
            TargetChoice = TargetChoice.Weakest,
            TargetImpacts = [Damages],
        };

    /// <param name="looks">One for each evolution level, or one for all.</param>
    static Func<SkillSlot, ActionBehaviour> Boulder(Look[] looks, float speed, float arc, Look shard) => slot =>
    {
        // Variants count from 0, and those beyond the last look use the last one: with three
        // looks, variant 5 gets index 2. The look is chosen when the behaviour is created, so a
        // later change of the variant doesn't affect it. The list must not be empty, or the index
        // would be -1.
        var look = looks[Math.Min(slot.Source.ActionVariant, looks.Length - 1)];
        return new BoulderBombActionBehaviour(
            slot, CreateSettings(slot, look, speed, arc, isHoming: false), CreateSettings(slot, shard, 8, arc, isHoming: false))
        {
            TargetImpacts = [Damages],
        };
    };

    /// <summary>
    /// The flight takes distance / speed, and the arc reaches its full height just at full range.
    /// With speed 10, arc 1 and range 10, a target 5 away is reached after 0.5, with a peak of 0.5.
    /// Skill tells apart projectiles that share a look, such as those of FireShot and
    /// LickingFlames.
    /// </summary>
    static ProjectileSettings CreateSettings(SkillSlot slot, Look look, float speed, float arc, bool isHoming) =>
        new(speed, arc, slot.Action.Range, isHoming, look) { Skill = slot.Action.EffectType };
}
