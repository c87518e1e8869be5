/*
 * Tests the tables that give the minions their levels and the prices for climbing them. Check
 * walks the progressions first, then the upgrade, evolution and ability prices, and hands the
 * shard thresholds to CheckThresholds. Multipliers flattens one level into an array, so that a
 * single condition covers its ten numbers. Nothing is changed or returned: each rule passes its
 * condition, the place in the configuration and a message to the shared Findings, and the next
 * rule runs whatever the result was.
 */
namespace Brindlefog;

/// <summary>Checks what it costs to improve minions: level tables, thresholds and prices.</summary>
sealed class MinionCostsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var avatars = config.Avatars;
        foreach (var avatar in avatars.Avatars.Where(avatar => avatar.EvolutionLevel == 0))
        {
            findings.Require(avatars.Progressions.Any(table => table.Id == avatar.ProgressionId),
                MinionsCheck.Entry(avatar), $"progressId must be the id of one of progressions, but is {avatar.ProgressionId}");
        }
        foreach (var table in avatars.Progressions)
        {
            var entry = $"avatars, progressions {table.Id}";
            findings.Require(table.Levels.Count > 0, entry, "progression must not be empty");
            // Every table shares one price list, so the list has to be as long as the longest
            // table. With tables of 30 and 50 levels, it needs 50 prices.
            findings.Require(avatars.Costs.MaxLevel >= table.MaxLevel, "avatars, upgradeCosts",
                $"must have at least {table.MaxLevel} entries, one for each level of progressions {table.Id}, but has {avatars.Costs.MaxLevel}");
            // Levels count from 0 here and in the message, so the first level is reported as level
            // 0. An empty table skips the loop and has only the finding above.
            for (var level = 0; level < table.Levels.Count; level++)
            {
                findings.Require(
                    Multipliers(table[level]).All(multiplier => multiplier > 0), $"{entry}, level {level}", "all ten multipliers must be above 0");
            }
        }
        CheckThresholds(avatars.ShardRequirements, findings);
        // A price belongs to a step up and not to a step, so the count equals the highest step,
        // and step 0 has no price.
        findings.Require(avatars.Costs.EvolutionCosts.Count == AvatarData.MAX_EVOLUTION_LEVEL, "avatars, evolutionCosts",
            $"must have {AvatarData.MAX_EVOLUTION_LEVEL} entries, but has {avatars.Costs.EvolutionCosts.Count}");
        findings.Require(avatars.Costs.SpeedPart > 0, "avatars, speedPart", $"must be above 0, but is {avatars.Costs.SpeedPart}");
        for (var level = 0; level < avatars.Costs.MaxLevel; level++)
        {
            findings.Require(avatars.Costs[level].NormalUpgradeCost.Amount > 0, $"avatars, upgradeCosts {level}",
                "nor, the normal price, must have an amount above 0");
        }

        var specials = avatars.Specialization;
        // The pattern also fails if the section is null. SkillsCheck divides the number of levels
        // by ProgressionLevelsPerUpgrade.
        findings.Require(
            specials is { ProgressionLevelsPerUpgrade: >= 1, UnlockCostMultiplier: >= 1, UpgradeCostMultiplier: >= 1 },
            "avatars, specialization", "levelsPerUpgrade, unlockCostMultiplier and upgradeCostMultiplier must be at least 1");
        foreach (var cost in avatars.AbilityCosts)
        {
            // Stones of 1, 1, 0 or 0, 0, 1 pass. A free skill (0, 0, 0), three colours (1, 1, 1)
            // and two stones of one colour (2, 0, 0) all fail.
            findings.Require(
                cost is { RedStoneCost: 0 or 1, BlueStoneCost: 0 or 1, YellowStoneCost: 0 or 1 }
                    && cost.RedStoneCost + cost.BlueStoneCost + cost.YellowStoneCost is 1 or 2,
                $"avatars, abilityCosts of {cost.Type}", "must be one stone each of one or two colours, because a price can't show more");
        }
    }

    static void CheckThresholds(IReadOnlyList<ShardProgressionConfig> thresholds, Findings findings)
    {
        const string entry = "avatars, shardRequirements";
        // The list pattern matches an array of exactly one element with this value, so a second
        // entry for Recruitable fails even if its number is the same.
        findings.Require(Requirements(ShardProgressionType.Recruitable) is [ShardData.ShardsToRecruit], entry,
            $"must have one entry for Recruitable, with the requirement {ShardData.ShardsToRecruit}, because the cards of missing minions show this number");
        findings.Require(Requirements(ShardProgressionType.Evolution) is [_, _], entry, "must have two entries for Evolution");
        findings.Require(
            Requirements(ShardProgressionType.Artefact).Length == Avatar.SlotCount, entry, $"must have {Avatar.SlotCount} entries for Artefact");
        // The pattern binds the number only if there is a single entry for Avatar. It is then
        // compared with the thresholds of all types, itself included, which is why an equal number
        // has to pass: with 100 here, another 100 is fine, but 101 isn't.
        findings.Require(
            Requirements(ShardProgressionType.Avatar) is [var forSecondCopy] && thresholds.All(threshold => threshold.Requirement <= forSecondCopy),
            entry, "must have one entry for Avatar, with the highest requirement of all");
        // Equal neighbours count as ascending: 20, 20, 50 passes, and 50, 20 fails.
        foreach (var type in new[] { ShardProgressionType.Evolution, ShardProgressionType.Artefact })
            findings.Require(Requirements(type).SequenceEqual(Requirements(type).Order()), entry, $"must have the entries for {type} in ascending order");

        // Keeps the order of the configuration, which the test for ascending order relies on. A
        // type without entries gives an empty array.
        int[] Requirements(ShardProgressionType type) =>
            [.. thresholds.Where(threshold => threshold.Type == type).Select(threshold => threshold.Requirement)];
    }

    static float[] Multipliers(AvatarProgressionLevelConfig level) =>
    [
        level.Health, level.Speed,
        level.Attack.Value, level.Attack.Range, level.Attack.Cooldown, level.Attack.Duration,
        level.Special.Value, level.Special.Range, level.Special.Cooldown, level.Special.Duration,
    ];
}
