/*
 * Groups the buildings by the stage that opens them, then checks each group for clashes and for
 * stages outside the main raid. The two buildings of the first fight have a rule of their own at
 * the end.
 */
namespace Brindlefog;

/// <summary>Checks at which stages of the main raid the buildings open.</summary>
sealed class MapCheck : ISectionCheck
{
    /// <summary>Buildings that have no stage of their own, or open together with another one.</summary>
    static readonly MapBuilding[] exceptions =
        [MapBuilding.Trainer, MapBuilding.EventRaid_Leaderboard, MapBuilding.Arena_Leaderboard, MapBuilding.Guild_Leaderboard];

    public void Check(ConfigData config, Findings findings)
    {
        var stageCount = config.Raids.MainRaid.Stages.Count;
        foreach (var buildings in Enum.GetValues<MapBuilding>().Except(exceptions).ToLookup(config.Map.LevelOf))
        {
            var stage = buildings.Key;
            var entry = $"map, {string.Join(" and ", buildings.Select(building => $"unlock{building}"))}";
            findings.Require(buildings.Count() == 1, entry, $"must be different stages, because the game announces only one building, but are all {stage}");
            findings.Require(stage >= 0 && stage <= stageCount, entry, $"must be between 0 and {stageCount}, the last stage of the main raid, but is {stage}");
            // Only the group with the main raid may be at stage 0. Another building there would
            // already fail as a second one in that group.
            findings.Require(stage != 0 || buildings.Contains(MapBuilding.MainRaid), entry,
                "must be above 0, because the game can't say how to unlock it otherwise");
        }
        // The loop leaves out the trainer as an exception, so its stage is only tested here.
        findings.Require(config.Map is { UnlockLevelMainRaid: 0, UnlockLevelTrainer: 0 }, "map, unlockMainRaid and unlockTrainer",
            "must be 0, because the first fight needs both buildings");
    }
}
