using System.Collections.Frozen;
using static Brindlefog.ActionType;

namespace Brindlefog;

/// <summary>Checks the skills of minions: attacks, special skills and those chosen after an evolution.</summary>
sealed class SkillsCheck : ISectionCheck
{
    static readonly FrozenSet<ActionType> summons =
        FrozenSet.ToFrozenSet([Summon, RockyCompanion, LittleHelper, AncientSpell, HelpFromHell]);

    /// <summary>Skills that hit only what is near the point of impact, or send as many splinters as their area says.</summary>
    static readonly FrozenSet<ActionType> needArea = FrozenSet.ToFrozenSet(
    [
        Barrage, LightningBall, BurningBright, Fireball, RubyOrb, GranitBlast, FrozenOrb, ColdSphere, BoulderBomb, BeehiveThrow,
        HeavyEarth, HotStone, LooseIcicles, SmokeBomb, EmberShot, PerfumeCloud, DarkCloud, SandInTheEyes, HeavyRock,
        MassiveBoulder, LifeDrain, DrainingMadness, Bloodlust, .. summons,
    ]);

    /// <summary>Skills whose duration is the distance by which they move a minion.</summary>
    static readonly FrozenSet<ActionType> needDistance = FrozenSet.ToFrozenSet(
        [DemonicForce, Scatter, SkullSlam, BullsStrike, GoWithTheFlow, ForcefulFlail, ShellThrust]);

    public void Check(ConfigData config, Findings findings)
    {
        foreach (var avatar in config.Avatars.Avatars)
        {
            CheckSkill(avatar, avatar.Attack, "attack", config.Avatars, findings);
            CheckSkill(avatar, avatar.Special, "special", config.Avatars, findings);
            CheckChoices(avatar, config.Avatars, findings);
        }
        foreach (var minion in config.Avatars.Avatars.GroupBy(avatar => avatar.ShardId))
        {
            var firstChoices = minion.Where(avatar => avatar.EvolutionSpecials.Count > 0)
                .Select(avatar => string.Join(", ", avatar.EvolutionSpecials[0].Actions.Select(action => action.EffectType)));
            findings.Require(firstChoices.Distinct().Count() <= 1, $"avatars, {minion.First().Name} ({minion.Key})",
                "offers the same first skills in the same order at steps 1 and 2, so that the player's choice stays the same");
        }
    }

    /// <summary>Checks what every skill needs, including those of bosses.</summary>
    public static void CheckNumbers(ActionConfig action, string entry, Findings findings)
    {
        var kind = action.EffectType;
        findings.Require(ActionFactory.IsKnown(kind), entry, "is a skill that can be fought with");
        findings.Require(action is { Cooldown: > 0, Range: > 0, Targets: >= 1 }, entry, "has an interval, a range and targets");
        findings.Require(action.Area > 0 || !needArea.Contains(kind), entry, "does nothing without an area");
        findings.Require(action.Duration > 0 || !needDistance.Contains(kind), entry, "needs a duration, which is how far it moves others");
    }

    /// <summary>Players can't own a helper. It appears only when a skill summons it, and has no skills to choose from.</summary>
    static bool IsHelper(AvatarConfig avatar) => !avatar.InGameReceivable && !avatar.Premium;

    static void CheckChoices(AvatarConfig avatar, AvatarsConfig config, Findings findings)
    {
        var entry = MinionsCheck.Entry(avatar);
        var choices = IsHelper(avatar) ? 0 : avatar.EvolutionLevel;
        findings.Require(avatar.EvolutionSpecials.Count == choices, entry, $"offers a choice of skills for each evolution, {choices} in all");
        foreach (var (stage, selection) in avatar.EvolutionSpecials.Index())
        {
            findings.Require(selection.Actions.Count == 2, $"{entry}, choice {stage + 1}", "is between two skills");
            foreach (var action in selection)
            {
                CheckSkill(avatar, action, $"choice {stage + 1}", config, findings);
                CheckHelperLevels(action, $"{entry}, choice {stage + 1} {action.EffectType}", config, findings);
                findings.Require(config.AbilityCosts.Any(cost => cost.Type == action.EffectType),
                    $"{entry}, choice {stage + 1}", $"{action.EffectType} has a price in abilityCosts");
            }
        }
    }

    /// <summary>A helper has the level of the skill that summons it, and these skills have few levels.</summary>
    static void CheckHelperLevels(ActionConfig action, string entry, AvatarsConfig config, Findings findings)
    {
        if (!summons.Contains(action.EffectType) || config.Avatars.FirstOrDefault(other => other.ShardId == action.SummonId) is not { } helper)
            return;
        var levels = config.Costs.MaxLevel / Math.Max(1, config.Specialization.ProgressionLevelsPerUpgrade);
        findings.Require(config.Progressions.Any(table => table.Id == helper.ProgressionId && table.MaxLevel == levels), entry,
            $"calls a helper whose level table ends at {levels}, where the skill's levels end");
    }

    static void CheckSkill(AvatarConfig avatar, ActionConfig action, string place, AvatarsConfig config, Findings findings)
    {
        var kind = action.EffectType;
        var entry = $"{MinionsCheck.Entry(avatar)}, {place} {kind}";
        CheckNumbers(action, entry, findings);
        findings.Require(kind != Camouflage, entry, "isn't possible, because it only helps guild bosses");
        if (!summons.Contains(kind))
        {
            findings.Require(!((IAction)action).IsSummon, entry, "calls nobody, so its summonId is -1");
            return;
        }
        findings.Require(config.Avatars.Any(other => other.ShardId == action.SummonId), entry, "summons a minion that exists");
        findings.Require(action.SummonEvo == avatar.EvolutionLevel, entry, "summons a helper with the same evolution step as the minion");
    }
}
