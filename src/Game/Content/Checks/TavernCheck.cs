/*
 * Checks the tavern's missions and difficulties in both directions. Settings that hold for the
 * whole tavern come first, then a loop looks at each mission on its own. The last loop collects
 * the missions of each difficulty and compares them with its duration, places and price. It also
 * needs another section, because the number of stages in the main raid decides how many stages the
 * missions must cover.
 */
namespace Brindlefog;

sealed class TavernCheck : ISectionCheck
{
    /// <summary>The room has space for this many chairs.</summary>
    const int MaxChairs = 4;

    /// <summary>Places on the board for one difficulty. With more, players would have to scroll too much.</summary>
    const int MaxPlaces = 10;

    public void Check(ConfigData config, Findings findings)
    {
        var tavern = config.Tavern;
        findings.Require(tavern.Interval >= 86400, "missions, interval",
            $"must be at least 86400 seconds, because each period begins at midnight, but is {tavern.Interval}");
        findings.Require(tavern.RerollCosts > 0, "missions, rerollCost", $"must be above 0, but is {tavern.RerollCosts}");
        // Groups the missions so that an id used twice is checked once, not once for each mission
        // that has it.
        foreach (var same in tavern.Missions.GroupBy(mission => mission.Id))
            findings.Require(same.Count() == 1, $"missions, id {same.Key}", "must belong to only one mission, because saves refer to it");
        foreach (var mission in tavern.Missions)
        {
            var entry = $"missions, {mission.Title} ({mission.Id})";
            findings.Require(mission.Requirements.Count is > 0 and <= MaxChairs, entry,
                $"requirements must have 1 to {MaxChairs} entries, but has {mission.Requirements.Count}");
            findings.Require(mission.RewardFactor > 0, entry, $"rewardFactor must be above 0, but is {mission.RewardFactor}");
            // The loop over the difficulties below finds missions through their difficulty, so a
            // mission with an unlisted one would pass it unseen.
            findings.Require(tavern.Difficulties.Any(difficulty => difficulty.Difficulty == mission.Difficulty), entry,
                $"difficulty must be in difficulties, but is {(int)mission.Difficulty}");
            findings.Require(tavern.Flavours.Count > 0 || !(string.IsNullOrEmpty(mission.Title) || string.IsNullOrEmpty(mission.Description)), entry,
                "must have a title and a description, because flavours is empty");
        }

        foreach (var difficulty in tavern.Difficulties)
        {
            var entry = $"missions, difficulty {difficulty.Difficulty}";
            var missions = tavern.Missions.Where(mission => mission.Difficulty == difficulty.Difficulty).ToList();
            findings.Require(difficulty.Duration is 14400 or 28800 or 43200, entry,
                $"duration must be 14400, 28800 or 43200 seconds, because statistics only count missions of 4, 8 and 12 hours, but is {difficulty.Duration}");
            findings.Require(difficulty.Available is >= 0 and <= MaxPlaces, entry, $"available must be between 0 and {MaxPlaces}, but is {difficulty.Available}");
            findings.Require(difficulty.AdditionalChance is >= 0 and <= 1, entry,
                $"additionalChance must be between 0 and 1, but is {difficulty.AdditionalChance}");
            // Stages count from 0, so with 3 stages in the raid, 0, 1 and 2 each need a mission.
            // If a difficulty has no missions, all stages are gaps.
            var gaps = Enumerable.Range(0, config.Raids.MainRaid.Stages.Count).Where(stage => !missions.Exists(mission => mission.IsOfferedAt(stage))).ToList();
            findings.Require(gaps.Count == 0, entry, $"must have a mission for every stage (from, to), but has none for {gaps.FirstOrDefault()}");
            // Takes the highest payout, as if the additional reward always came. With 5 fixed and
            // 3 additional diamonds and a factor of 1.5, a mission pays 12, so a finishCost of 12
            // fails and 13 passes. If neither reward is in diamonds, the cost must still be above
            // 0.
            findings.Require(missions.TrueForAll(mission => MaxDiamonds(difficulty) * mission.RewardFactor < difficulty.FinishCost), entry,
                $"finishCost must be higher than the diamonds that a mission pays, but is {difficulty.FinishCost}");
        }
    }

    /// <summary>Before the mission's own factor.</summary>
    static int MaxDiamonds(MissionDifficultyConfig difficulty) =>
        (difficulty.FixedRewardType == Currency.Diamond ? difficulty.FixedRewardAmount : 0)
        + (difficulty.AdditionalRewardType == Currency.Diamond ? difficulty.AdditionalRewardAmount : 0);
}
