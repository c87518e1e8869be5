/*
 * Checks that the configured achievements and the chains of AchievementTracker match in both
 * directions, and that each chain has a complete, rising series of steps with valid rewards. The
 * steps are grouped by id and sorted first, so their order in the configuration doesn't matter.
 */
namespace Brindlefog;

sealed class AchievementsCheck : ISectionCheck
{
    /// <summary>One for each star.</summary>
    const int Steps = 3;

    public void Check(ConfigData config, Findings findings)
    {
        var chains = config.Achievements.Achievements.ToLookup(step => step.Id);
        foreach (var id in AchievementTracker.Chains.Where(id => !chains.Contains(id)))
            findings.Add("achievements", $"must contain {id}, because AchievementTracker counts something for it");
        foreach (var chain in chains)
        {
            var entry = $"achievements, {chain.Key}";
            var steps = chain.OrderBy(step => step.Step).ToList();
            findings.Require(AchievementTracker.Chains.Contains(chain.Key), entry, "id must be one that AchievementTracker counts something for");
            // Compares the whole sorted list: 0, 1, 2 passes, while a duplicate (0, 1, 1) or a gap
            // (0, 2) fails.
            findings.Require(steps.Select(step => step.Step).SequenceEqual(Enumerable.Range(0, Steps)), entry,
                $"must have the steps 0 to {Steps - 1}, each exactly once");
            // A group always has a first step. Equal neighbours fail, such as 10, 50, 50.
            findings.Require(steps[0].Required > 0 && steps.Zip(steps.Skip(1)).All(pair => pair.First.Required < pair.Second.Required), entry,
                "required must be above 0, and grow with every step");
            foreach (var step in steps)
                RewardCheck.Check(config, findings, entry, step.Rewards);
            findings.Require(steps.TrueForAll(step => Enum.IsDefined(step.PassType)), entry, "passType must be 0 (none), 1 (soul) or 2 (portal)");
        }
    }
}
