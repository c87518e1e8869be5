namespace Brindlefog;

sealed class TavernCheck : ISectionCheck
{
    /// <summary>The room has space for this many chairs.</summary>
    const int MostChairs = 4;

    /// <summary>With more, players would have to scroll too much.</summary>
    const int MostPlaces = 10;

    public void Check(ConfigData config, Findings findings)
    {
        var tavern = config.Tavern;
        findings.Require(tavern.Interval >= 86400, "missions, interval", "is at least a day, because each period begins at midnight");
        findings.Require(tavern.RerollCosts > 0, "missions, rerollCost", "is above 0");
        findings.Require(tavern.Missions.Select(mission => mission.Id).Distinct().Count() == tavern.Missions.Count, "missions", "has no id twice, because saves refer to it");
        foreach (var mission in tavern.Missions)
        {
            var entry = $"missions, {mission.Title} ({mission.Id})";
            findings.Require(mission.Requirements.Count is > 0 and <= MostChairs, entry, $"has 1 to {MostChairs} requirements");
            findings.Require(mission.RewardFactor > 0, entry, "has a rewardFactor above 0");
            findings.Require(tavern.Difficulties.Any(difficulty => difficulty.Difficulty == mission.Difficulty), entry, "has a difficulty that is configured");
            findings.Require(tavern.Flavours.Count > 0 || !(string.IsNullOrEmpty(mission.Title) || string.IsNullOrEmpty(mission.Description)), entry,
                "has texts, or there are flavours");
        }

        foreach (var difficulty in tavern.Difficulties)
        {
            var entry = $"missions, difficulty {difficulty.Difficulty}";
            var own = tavern.Missions.Where(mission => mission.Difficulty == difficulty.Difficulty).ToList();
            findings.Require(difficulty.Duration is 14400 or 28800 or 43200, entry, "takes 4, 8 or 12 hours, because statistics only count these");
            findings.Require(difficulty.Available is >= 0 and <= MostPlaces, entry, $"has 0 to {MostPlaces} places on the board (available)");
            findings.Require(difficulty.AdditionalChance is >= 0 and <= 1, entry, "has an additionalChance from 0 to 1");
            var gaps = Enumerable.Range(0, config.Raids.MainRaid.Stages.Count).Where(stage => !own.Exists(mission => mission.IsOfferedAt(stage))).ToList();
            findings.Require(gaps.Count == 0, entry, $"has a mission for every stage, and none for {gaps.FirstOrDefault()}");
            findings.Require(own.TrueForAll(mission => MostDiamonds(difficulty) * mission.RewardFactor < difficulty.FinishCost), entry,
                "costs more diamonds to finish at once than it pays");
        }
    }

    static int MostDiamonds(MissionDifficultyConfig difficulty) =>
        (difficulty.FixedRewardType == Currency.Diamond ? difficulty.FixedRewardAmount : 0)
        + (difficulty.AdditionalRewardType == Currency.Diamond ? difficulty.AdditionalRewardAmount : 0);
}
