namespace Brindlefog;

/// <summary>Knows which buildings are unlocked. This depends on the furthest stage that the player has reached in the main raid.</summary>
public sealed class MapUnlocks : ViewModel
{
    /// <summary>The order in which buildings are announced if several unlock at once.</summary>
    static readonly MapBuilding[] announcementOrder =
    [
        MapBuilding.Shop, MapBuilding.Trainer, MapBuilding.MainRaid, MapBuilding.Dungeon, MapBuilding.DailySpin, MapBuilding.Reset, MapBuilding.Tavern,
        MapBuilding.WeeklyQuest, MapBuilding.DailyQuest, MapBuilding.EventRaid, MapBuilding.Arena, MapBuilding.Guild, MapBuilding.Archive, MapBuilding.Replicator,
    ];

    readonly HashSet<MapBuilding> unlocked = [];
    readonly Raid raid;
    readonly MapConfig config;
    readonly IReadOnlySet<MapBuilding> disabled;

    /// <param name="disabled">These buildings stay locked and are never announced.</param>
    public MapUnlocks(Raid raid, MapConfig config, IReadOnlySet<MapBuilding>? disabled = null)
    {
        (this.raid, this.config, this.disabled) = (raid, config, disabled ?? new HashSet<MapBuilding>());
        observe(raid, Update, nameof(Raid.MaxStageIndex));
    }

    /// <summary>Raised once for each building.</summary>
    public event Action? OnUnlockedSomething;

    public bool IsShopUnlocked => unlocked.Contains(MapBuilding.Shop);

    public bool IsTrainerUnlocked => unlocked.Contains(MapBuilding.Trainer);

    public bool IsMainRaidUnlocked => unlocked.Contains(MapBuilding.MainRaid);

    public bool IsDungeonUnlocked => unlocked.Contains(MapBuilding.Dungeon);

    public bool IsDailySpinUnlocked => unlocked.Contains(MapBuilding.DailySpin);

    public bool IsResetUnlocked => unlocked.Contains(MapBuilding.Reset);

    public bool IsTavernUnlocked => unlocked.Contains(MapBuilding.Tavern);

    public bool IsWeeklyQuestUnlocked => unlocked.Contains(MapBuilding.WeeklyQuest);

    public bool IsDailyQuestUnlocked => unlocked.Contains(MapBuilding.DailyQuest);

    /// <summary>Until the daily quests are unlocked, the game shows no offers by itself.</summary>
    public bool IsNewcomer => !IsDailyQuestUnlocked;

    public bool IsEventRaidUnlocked => unlocked.Contains(MapBuilding.EventRaid);

    public bool IsArenaUnlocked => unlocked.Contains(MapBuilding.Arena);

    public bool IsGuildUnlocked => unlocked.Contains(MapBuilding.Guild);

    public bool IsArchiveUnlocked => unlocked.Contains(MapBuilding.Archive);

    public bool IsReplicatorUnlocked => unlocked.Contains(MapBuilding.Replicator);

    /// <summary>Whether the building is enabled in this game.</summary>
    public bool IsEnabled(MapBuilding building) => !disabled.Contains(building);

    public bool IsBuildingUnlocked(MapBuilding building) => raid.MaxStageIndex >= GetUnlockLevel(building) && IsEnabled(building);

    /// <summary>The number of stages that must be won.</summary>
    public int GetUnlockLevel(MapBuilding building) => config.LevelOf(building);

    /// <summary>
    /// A text with the stage that the player must reach. Empty if that stage is already reached, but the building is disabled.
    /// </summary>
    public string GetUnlockMessage(MapBuilding building, bool shortened) => !IsEnabled(building) && raid.MaxStageIndex >= GetUnlockLevel(building) ? ""
        // Players count stages from 1.
        : Localizer.LocalizeFormatted(
            shortened ? LC.MAP_BUILDING_UNLOCK_TITLE_SHORT : LC.MAP_BUILDING_UNLOCK_TITLE, GetUnlockLevel(building) + 1);

    void Update()
    {
        foreach (var feature in announcementOrder)
        {
            var isUnlocked = IsBuildingUnlocked(feature);
            if (isUnlocked == unlocked.Contains(feature))
                continue;
            if (isUnlocked)
                unlocked.Add(feature);
            else
                unlocked.Remove(feature);
            onPropertyChanged($"Is{feature}Unlocked", isUnlocked);
            if (isUnlocked)
                OnUnlockedSomething?.Invoke();
        }
    }
}
