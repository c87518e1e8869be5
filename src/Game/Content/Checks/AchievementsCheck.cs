namespace Brindlefog;

sealed class AchievementsCheck : ISectionCheck
{
    /// <summary>One for each star.</summary>
    const int Steps = 3;

    public void Check(ConfigData config, Findings findings)
    {
        var chains = config.Achievements.Achievements.ToLookup(step => step.Id);
        foreach (var chain in AchievementTracker.Chains.Where(chain => !chains.Contains(chain)))
            findings.Require(false, $"achievements, {chain}", "exists, because the game counts something for it");
        foreach (var chain in chains)
        {
            var entry = $"achievements, {chain.Key}";
            var steps = chain.OrderBy(step => step.Step).ToList();
            findings.Require(AchievementTracker.Chains.Contains(chain.Key), entry, "is an achievement for which the game counts something");
            findings.Require(steps.Select(step => step.Step).SequenceEqual(Enumerable.Range(0, Steps)), entry, $"has the steps 0 to {Steps - 1}, each once");
            findings.Require(steps[0].Required > 0 && steps.Zip(steps.Skip(1)).All(pair => pair.First.Required < pair.Second.Required), entry,
                "requires something, and more with every step");
            foreach (var step in steps)
                RewardCheck.Check(config, findings, entry, step.Rewards);
            findings.Require(steps.TrueForAll(step => Enum.IsDefined(step.PassType)), entry, "has a passType that exists");
        }
    }
}
