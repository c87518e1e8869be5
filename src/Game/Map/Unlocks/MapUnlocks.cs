namespace Brindlefog;

/// <summary>Which buildings are unlocked. This depends on the furthest stage that the player has reached in the main raid.</summary>
public sealed class MapUnlocks : ViewModel
{
    /// <summary>The order in which buildings are announced if several unlock at once.</summary>
    static readonly MapBuilding[] features =
    [
        MapBuilding.Shop, MapBuilding.Trainer, MapBuilding.MainRaid, MapBuilding.Dungeon, MapBuilding.DailySpin, MapBuilding.Reset, MapBuilding.Tavern,
        MapBuilding.WeeklyQuest, MapBuilding.DailyQuest, MapBuilding.EventRaid, MapBuilding.Arena, MapBuilding.Guild, MapBuilding.Archive, MapBuilding.Replicator,
    ];

    readonly HashSet<MapBuilding> open = [];
    readonly Raid raid;
    readonly MapConfig config;
    readonly IReadOnlySet<MapBuilding> closed;

    /// <param name="closed">Disabled buildings. They stay locked and are never announced.</param>
    public MapUnlocks(Raid raid, MapConfig config, IReadOnlySet<MapBuilding>? closed = null)
    {
        (this.raid, this.config, this.closed) = (raid, config, closed ?? new HashSet<MapBuilding>());
        observe(raid, its => Update(its.MaxStageIndex));
    }

    /// <summary>Raised once for each building.</summary>
    public event Action? OnUnlockedSomething;

    public bool IsShopUnlocked => open.Contains(MapBuilding.Shop);

    public bool IsTrainerUnlocked => open.Contains(MapBuilding.Trainer);

    public bool IsMainRaidUnlocked => open.Contains(MapBuilding.MainRaid);

    public bool IsDungeonUnlocked => open.Contains(MapBuilding.Dungeon);

    public bool IsDailySpinUnlocked => open.Contains(MapBuilding.DailySpin);

    public bool IsResetUnlocked => open.Contains(MapBuilding.Reset);

    public bool IsTavernUnlocked => open.Contains(MapBuilding.Tavern);

    public bool IsWeeklyQuestUnlocked => open.Contains(MapBuilding.WeeklyQuest);

    public bool IsDailyQuestUnlocked => open.Contains(MapBuilding.DailyQuest);

    /// <summary>Until the daily quests are unlocked, the game shows no offers by itself.</summary>
    public bool IsNewcomer => !IsDailyQuestUnlocked;

    public bool IsEventRaidUnlocked => open.Contains(MapBuilding.EventRaid);

    public bool IsArenaUnlocked => open.Contains(MapBuilding.Arena);

    public bool IsGuildUnlocked => open.Contains(MapBuilding.Guild);

    public bool IsArchiveUnlocked => open.Contains(MapBuilding.Archive);

    public bool IsReplicatorUnlocked => open.Contains(MapBuilding.Replicator);

    /// <summary>Whether the building is enabled in this game.</summary>
    public bool IsEnabled(MapBuilding building) => !closed.Contains(building);

    public bool IsBuildingUnlocked(MapBuilding building) => raid.MaxStageIndex >= GetUnlockLevel(building) && IsEnabled(building);

    /// <summary>The number of stages that must be won.</summary>
    public int GetUnlockLevel(MapBuilding building) => config.LevelOf(building);

    /// <summary>
    /// Names the stage that unlocks the building, counted from 1. Empty if the building is disabled and that stage is already
    /// won.
    /// </summary>
    public string GetUnlockMessage(MapBuilding building, bool shortened) => !IsEnabled(building) && raid.MaxStageIndex >= GetUnlockLevel(building) ? ""
        : Localizer.LocalizeFormatted(
            shortened ? LC.MAP_BUILDING_UNLOCK_TITLE_SHORT : LC.MAP_BUILDING_UNLOCK_TITLE, GetUnlockLevel(building) + 1);

    void Update(int reached)
    {
        foreach (var feature in features)
        {
            var isOpen = reached >= GetUnlockLevel(feature) && IsEnabled(feature);
            if (isOpen == open.Contains(feature))
                continue;
            if (isOpen)
                open.Add(feature);
            else
                open.Remove(feature);
            onPropertyChanged($"Is{feature}Unlocked", isOpen);
            if (isOpen)
                OnUnlockedSomething?.Invoke();
        }
    }
}
