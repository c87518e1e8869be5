/*
 * Tests each skill of each minion entry: attack, special and the pairs to choose from after an
 * evolution. Check sends the first two straight to CheckSkill, and the pairs through CheckChoices,
 * which adds rules about their number, price and helpers. CheckSkill begins with CheckNumbers,
 * which is public because skills outside the list of minions need the same rules, and then tests
 * the summoning fields. The three sets of action types decide which fields a skill must fill. A
 * last pass over the evolution steps compares their first choices.
 */
using System.Collections.Frozen;
using static Brindlefog.ActionType;

namespace Brindlefog;

/// <summary>Checks the skills of minions: attacks, special skills and those chosen after an evolution.</summary>
sealed class SkillsCheck : ISectionCheck
{
    /// <summary>
    /// Skills that must name a minion in summonId; for the others it must be unset. This field has
    /// to stay above needArea, because static fields are initialized from top to bottom, and
    /// needArea copies this set into its own.
    /// </summary>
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
            // Entries without choices are left out first, so index 0 exists. The names are joined
            // in order, so the same two skills swapped count as a difference. A helper has no
            // choices and gives no texts at all, which also passes.
            var firstChoices = minion.Where(avatar => avatar.EvolutionSpecials.Count > 0)
                .Select(avatar => string.Join(", ", avatar.EvolutionSpecials[0].Actions.Select(action => action.EffectType)));
            findings.Require(firstChoices.Distinct().Count() <= 1, $"avatars, {minion.First().Name} ({minion.Key})",
                "must have the same first evolutionSpecials in the same order at steps 1 and 2, because the player keeps the choice");
        }
    }

    /// <summary>Checks what every skill needs, including those of bosses.</summary>
    public static void CheckNumbers(ActionConfig action, string entry, Findings findings)
    {
        var kind = action.EffectType;
        findings.Require(ActionFactory.IsKnown(kind), entry, $"effect must be a skill for fights, but is {(int)kind} ({kind})");
        findings.Require(action is { Cooldown: > 0, Range: > 0, Targets: >= 1 }, entry, "interval, range and targets must be above 0");
        // Reads as "if the skill needs an area, it must have one": a skill outside the set passes
        // with an area of 0. The next rule treats the duration in the same way.
        findings.Require(action.Area > 0 || !needArea.Contains(kind), entry, "area must be above 0, because the skill does nothing without it");
        findings.Require(action.Duration > 0 || !needDistance.Contains(kind), entry, "duration must be above 0, because it is how far the skill moves a minion");
    }

    /// <summary>Players can't own a helper. It appears only when a skill summons it, and has no skills to choose from.</summary>
    static bool IsHelper(AvatarConfig avatar) => !avatar.InGameReceivable && !avatar.Premium;

    static void CheckChoices(AvatarConfig avatar, AvatarsConfig config, Findings findings)
    {
        var entry = MinionsCheck.Entry(avatar);
        // A minion at step 2 has evolved twice and needs two choices, one at step 0 needs none. A
        // helper needs none at any step.
        var choices = IsHelper(avatar) ? 0 : avatar.EvolutionLevel;
        findings.Require(avatar.EvolutionSpecials.Count == choices, entry,
            $"evolutionSpecials must have {choices} entries, one for each evolution so far, but has {avatar.EvolutionSpecials.Count}");
        foreach (var (index, selection) in avatar.EvolutionSpecials.Index())
        {
            var choice = $"choice {index + 1}";
            findings.Require(selection.Actions.Count == 2, $"{entry}, {choice}", $"must have two skills, but has {selection.Actions.Count}");
            foreach (var action in selection)
            {
                CheckSkill(avatar, action, choice, config, findings);
                // Runs only for chosen skills, not for attack and special. It relies on
                // CheckSkill, just before, to report a summonId that leads nowhere.
                CheckHelperLevels(action, $"{entry}, {choice} {action.EffectType}", config, findings);
                findings.Require(config.AbilityCosts.Any(cost => cost.Type == action.EffectType), $"{entry}, {choice} {action.EffectType}",
                    "must have a price in abilityCosts");
            }
        }
    }

    /// <summary>A helper has the level of the skill that summons it, and these skills have few levels.</summary>
    static void CheckHelperLevels(ActionConfig action, string entry, AvatarsConfig config, Findings findings)
    {
        // Stops without a finding if the skill summons nothing or the minion doesn't exist.
        // Otherwise the first entry with this shard id stands for the helper.
        if (!summons.Contains(action.EffectType) || config.Avatars.FirstOrDefault(other => other.ShardId == action.SummonId) is not { } helper)
            return;
        // The division drops the remainder: 50 levels with 10 for each upgrade give 5, and so do
        // 59. MinionCostsCheck reports a divisor below 1, but that doesn't stop this check, so
        // Math.Max prevents a division by zero.
        var levels = config.Costs.MaxLevel / Math.Max(1, config.Specialization.ProgressionLevelsPerUpgrade);
        // The table must end exactly at this level; a longer one fails, too.
        findings.Require(config.Progressions.Any(table => table.Id == helper.ProgressionId && table.MaxLevel == levels), entry,
            $"summonId must be a minion whose level table ends at {levels}, the highest level of this skill, "
                + $"but {helper.Name} has the progressId {helper.ProgressionId}");
    }

    static void CheckSkill(AvatarConfig avatar, ActionConfig action, string use, AvatarsConfig config, Findings findings)
    {
        var kind = action.EffectType;
        var entry = $"{MinionsCheck.Entry(avatar)}, {use} {kind}";
        CheckNumbers(action, entry, findings);
        findings.Require(kind != Camouflage, entry, "effect must be another one, because Camouflage only helps guild bosses");
        // Skills that summon nothing end here, because the two rules below only make sense with a
        // helper.
        if (!summons.Contains(kind))
        {
            findings.Require(!((IAction)action).IsSummon, entry, $"summonId must be -1, because the skill summons no minion, but is {action.SummonId}");
            return;
        }
        findings.Require(config.Avatars.Any(other => other.ShardId == action.SummonId), entry,
            $"summonId must be the shardId of a minion, but is {action.SummonId}");
        // The helper appears at the same step as the minion that summons it, so the skill's entry
        // at step 1 must say 1, and the one at step 2 must say 2.
        findings.Require(action.SummonEvo == avatar.EvolutionLevel, entry,
            $"summonEvo must be {avatar.EvolutionLevel}, the evolutionStep of the minion, but is {action.SummonEvo}");
    }
}
