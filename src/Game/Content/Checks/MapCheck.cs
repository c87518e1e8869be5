namespace Brindlefog;

/// <summary>Checks at which stages of the main raid the buildings open.</summary>
sealed class MapCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var levels = Enum.GetValues<MapBuilding>()
            .Where(building => building is not (MapBuilding.Trainer or MapBuilding.EventRaid_Leaderboard or MapBuilding.Arena_Leaderboard or MapBuilding.Guild_Leaderboard))
            .ToLookup(config.Map.LevelOf);
        var last = config.Raids.MainRaid.Stages.Count;
        foreach (var level in levels)
        {
            var entry = $"map, {string.Join(" and ", level)}";
            findings.Require(level.Count() == 1, entry, $"open at different stages, not all at {level.Key}, because the game announces only one");
            findings.Require(level.Key >= 0 && level.Key <= last, entry, $"opens on the road, which has {last} stages, not at {level.Key}");
            findings.Require(level.Key != 0 || level.Contains(MapBuilding.MainRaid), entry, "opens later than the main raid, otherwise the game can't say how to open it");
        }
        findings.Require(config.Map is { UnlockLevelMainRaid: 0, UnlockLevelTrainer: 0 }, "map, MainRaid and Trainer", "are open from the start, because the first fight needs both");
    }
}
