/*
 * Holds the unlock thresholds, filled from JSON under the names in the attributes, and finds the
 * one for a building. MapUnlocks compares LevelOf with the raid's MaxStageIndex, so an enabled
 * building is open while the index is at least its number. With a value of 4 it opens at index 4,
 * which players see as stage 5.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The number of main raid stages that must be won to unlock each feature.</summary>
public sealed class MapConfig
{
    /// <summary>
    /// A key that is missing in the JSON leaves 0, which an index of 0 already satisfies.
    /// </summary>
    [JsonPropertyName("unlockMainRaid")] public int UnlockLevelMainRaid { get; init; }

    [JsonPropertyName("unlockTrainer")] public int UnlockLevelTrainer { get; init; }

    [JsonPropertyName("unlockShop")] public int UnlockLevelShop { get; init; }

    [JsonPropertyName("unlockReset")] public int UnlockLevelReset { get; init; }

    [JsonPropertyName("unlockDailySpin")] public int UnlockLevelDailySpin { get; init; }

    [JsonPropertyName("unlockDungeon")] public int UnlockLevelDungeon { get; init; }

    [JsonPropertyName("unlockDailyQuest")] public int UnlockLevelDailyQuest { get; init; }

    [JsonPropertyName("unlockWeeklyQuest")] public int UnlockLevelWeeklyQuest { get; init; }

    [JsonPropertyName("unlockTavern")] public int UnlockLevelTavern { get; init; }

    [JsonPropertyName("unlockEventRaid")] public int UnlockLevelEventRaid { get; init; }

    [JsonPropertyName("unlockArena")] public int UnlockLevelArena { get; init; }

    [JsonPropertyName("unlockGuild")] public int UnlockLevelGuild { get; init; }

    [JsonPropertyName("unlockArchive")] public int UnlockLevelArchive { get; init; }

    /// <summary>
    /// A new building with its own stage needs a property and an arm in LevelOf, which throws for
    /// values it doesn't list. To be announced, it also needs a place in announcementOrder of
    /// MapUnlocks.
    /// </summary>
    [JsonPropertyName("unlockReplicator")] public int UnlockLevelReplicator { get; init; }

    /// <summary>A leaderboard unlocks together with its feature.</summary>
    public int LevelOf(MapBuilding building) => building switch
    {
        MapBuilding.MainRaid => UnlockLevelMainRaid,
        MapBuilding.EventRaid or MapBuilding.EventRaid_Leaderboard => UnlockLevelEventRaid,
        MapBuilding.Trainer => UnlockLevelTrainer,
        MapBuilding.Dungeon => UnlockLevelDungeon,
        MapBuilding.Reset => UnlockLevelReset,
        MapBuilding.Shop => UnlockLevelShop,
        MapBuilding.DailySpin => UnlockLevelDailySpin,
        MapBuilding.DailyQuest => UnlockLevelDailyQuest,
        MapBuilding.WeeklyQuest => UnlockLevelWeeklyQuest,
        MapBuilding.Tavern => UnlockLevelTavern,
        MapBuilding.Arena or MapBuilding.Arena_Leaderboard => UnlockLevelArena,
        MapBuilding.Guild or MapBuilding.Guild_Leaderboard => UnlockLevelGuild,
        MapBuilding.Archive => UnlockLevelArchive,
        MapBuilding.Replicator => UnlockLevelReplicator,
        _ => throw new ArgumentOutOfRangeException(nameof(building), building, "This building has no stage at which it opens."),
    };
}
