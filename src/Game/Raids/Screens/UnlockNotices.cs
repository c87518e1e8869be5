namespace Brindlefog;

/// <summary>Notices about what a victory in the main raid unlocks.</summary>
static class UnlockNotices
{
    /// <summary>In order of priority, because only the first match is shown. Without a picture of its own, a notice shows the building.</summary>
    static readonly (MapBuilding Building, string? Picture, string Text)[] notices =
    [
        (MapBuilding.Dungeon, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_DUNGEON),
        (MapBuilding.DailySpin, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_DAILYSPIN),
        (MapBuilding.Reset, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_RESET),
        (MapBuilding.DailyQuest, "icons/quests-daily", LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_QUEST),
        (MapBuilding.Tavern, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_TAVERN),
        (MapBuilding.EventRaid, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_EVENTRAID),
        (MapBuilding.Arena, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_ARENA),
        (MapBuilding.Guild, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_GUILD),
        (MapBuilding.Archive, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_ARCHIVE),
        (MapBuilding.Replicator, null, LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_REPLICATOR),
    ];

    static readonly Dictionary<Building.ProductType, string> roomTexts = new()
    {
        [Building.ProductType.Gold] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_GOLDMINE,
        [Building.ProductType.Diamond] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_DIAMONDMINE,
        [Building.ProductType.Soul] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_SOULMINE,
        [Building.ProductType.Portal] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_PORTALMINE,
        [Building.ProductType.Artefact] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_ARTEFACTMINE,
        [Building.ProductType.Trap] = LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_TRAPCHAMBER,
    };

    /// <summary>
    /// Counts victories towards the rooms of the dungeon. Returns a notice for a new room, but only if the dungeon itself is
    /// unlocked.
    /// </summary>
    public static UnlockNotificationPopup.VM? RecordWins(MapUI.VM map, Dungeon dungeon, int wins)
    {
        var lockedRooms = dungeon.Buildings.Where(room => !room.IsUnlocked).ToList();
        dungeon.IncreaseUnlockProgressForAllBuildings(wins);
        return map.MapUnlocks.IsDungeonUnlocked && lockedRooms.Find(room => room.IsUnlocked) is { } unlockedRoom
            ? new("icons/" + Icon.NameOf(unlockedRoom.Product), roomTexts[unlockedRoom.Product], () => Show(map, MapBuilding.Dungeon))
            : null;
    }

    /// <param name="level">The stage that was won for the first time, counted from 1.</param>
    public static UnlockNotificationPopup.VM? Find(MapUI.VM map, int level)
    {
        foreach (var (building, picture, text) in notices)
        {
            if (map.MapUnlocks.GetUnlockLevel(building) == level && map.MapUnlocks.IsBuildingUnlocked(building) && map.IsShown(building))
                return new(picture ?? "map#" + HousePicture.NameOf(building), text, () => Show(map, building));
        }
        return null;
    }

    static void Show(MapUI.VM map, MapBuilding building)
    {
        map.GoToMap();
        // The altar's notice only leads to the map. Players open the altar there themselves.
        if (building != MapBuilding.Reset)
            map.GoTo(building);
    }
}
