/*
 * Subscribes in its constructor to raids, quests, guilds and other features, and copies their
 * state into the building view models, looked up by MapBuilding. Simple cases are written straight
 * from the handler. ShowRoad, ShowTime and UpdateGuildAlert hold those with a choice of text or a
 * second source, and Update recomputes the alerts of five buildings in one pass. The map must have
 * its shop and its buildings ready beforehand, because the constructor reads both, and the lookups
 * expect an entry for each building named here.
 */
namespace Brindlefog;

/// <summary>Keeps the houses' second lines, emblems and alerts up to date.</summary>
public sealed class MapNews : ViewModel
{
    readonly Features features;
    readonly IReadOnlyDictionary<MapBuilding, MapBuildingButton.VM> buildings;

    public MapNews(Features features, MapUI.VM map)
    {
        (this.features, buildings) = (features, map.Buildings);
        // ShowRoad takes a stage that counts from one: index 4 becomes stage 5.
        follow(features.Raids.MainRaid, its => ShowRoad(its.IsFinished, its.CurrentStageIndex + 1));
        // The lock is checked at each report of the timer, so a quest unlocked meanwhile changes
        // from the unlock message to the remaining time at the next one.
        follow(features.DailyQuests.EventTimer, its => ShowTime(MapBuilding.DailyQuest, its.TimeUntilFinished));
        follow(features.WeeklyQuests.EventTimer, its => ShowTime(MapBuilding.WeeklyQuest, its.TimeUntilFinished));
        follow(features.DailyQuests, its => buildings[MapBuilding.DailyQuest].HasAlert = its.HasRewardsAvailable);
        follow(features.WeeklyQuests, its => buildings[MapBuilding.WeeklyQuest].HasAlert = its.HasRewardsAvailable);
        // Null tells the button that there is no emblem, so it is also written when the player has
        // left a guild.
        follow(features.Guilds, its => buildings[MapBuilding.Guild].Emblem =
            its.MyGuild is { } guild ? its.Emblems.Draw(guild.PublicGuildProfile.Emblem) : null);
        follow(features.Guilds.QuestService, its => UpdateGuildAlert(its.CanCollectAnyReward));
        follow(features.Guilds.ChatService, its => UpdateGuildAlert(its.HasUnreadMessages));
        follow(features.DailySpins, its => buildings[MapBuilding.DailySpin].HasAlert = its.CanCollectFreeSpin);
        follow(features.DailySpins, its => buildings[MapBuilding.DailySpin].Detail = its.CanCollectFreeSpin
            ? Localizer.L(LC.MAP_LABEL_COLLECT_SPINS)
            : Stringonicer.FormatTimerUnit(its.RemainingTimeTillNextFreeSpin));
        follow(features.Replicator, its => buildings[MapBuilding.Replicator].HasAlert = its.HasFinishedReplicatedMinion);
        follow(features.Tavern, its => buildings[MapBuilding.Tavern].HasAlert = its.HasNewMissions || its.HasFinishedMissions);
        follow(map.Shop, its => buildings[MapBuilding.Shop].HasAlert = its.ShowOtherTabAlert || its.ShowSpecialTabAlert);
        follow(features.Reset, its => buildings[MapBuilding.Reset].Look = its.BuildingStage);
        follow(features.Reset, its => buildings[MapBuilding.Reset].HasAlert = its.ExpectedGoldBoost > its.GoldBoost);
        // The player can also receive shards on the map. They can make a minion evolvable or complete a collection.
        follow(features.Avatars, Update, nameof(Avatars.GainSpecificShard));
        // The names limit Update to these reports. It may loop over all minions and dungeon rooms,
        // which would be wasted work on unrelated changes.
        follow(features.Archive, Update, nameof(Archive.ClaimableCollectionsCount));
        follow(features.Dungeon, Update, nameof(Dungeon.IsStorageFullOnAnyBuilding), nameof(Dungeon.IncreaseUnlockProgressForAllBuildings));
    }

    /// <summary>Updates the alerts that no single property reports. Also called whenever the map is shown.</summary>
    public void Update()
    {
        // One minion with either reason is enough, and Any stops at the first; without minions the
        // alert is off.
        buildings[MapBuilding.Trainer].HasAlert = features.Avatars.AllAvatars.Any(minion => minion.IsNewlyEvolvable || minion.HasNewArtefactSlot);
        buildings[MapBuilding.Dungeon].HasAlert = features.Dungeon.IsStorageFullOnAnyBuilding || features.Dungeon.Buildings.Any(room => room.IsNew);
        // At index 0 no stage of the event has been won yet; from index 1 on the alert is off.
        buildings[MapBuilding.EventRaid].HasAlert = features.Raids.EventRaid.CurrentStageIndex == 0;
        buildings[MapBuilding.Archive].HasAlert = features.Archive.HasClaimableAchievement();
        // Written for a locked arena too: the button shows an alert only while its building is
        // unlocked.
        buildings[MapBuilding.Arena].HasAlert = features.Currencies.Tickets > 0;
    }

    /// <summary>
    /// The callers pass the flag of the service that reported. Both services are read as well, so a
    /// false from the quests can't clear an alert that an unread message still needs.
    /// </summary>
    void UpdateGuildAlert(bool hasNews) => buildings[MapBuilding.Guild].HasAlert =
        hasNews || features.Guilds.QuestService.CanCollectAnyReward || features.Guilds.ChatService.HasUnreadMessages;

    void ShowRoad(bool isFinished, int stage)
    {
        var castle = buildings[MapBuilding.MainRaid];
        castle.IsDone = isFinished;
        // The stage counts only while the raid is unfinished; afterwards the text takes a fixed
        // 100.
        castle.Detail = isFinished ? Localizer.LocalizeFormatted(LC.RAID_PROGRESS_SO_FAR, 100) : Localizer.LocalizeFormatted(LC.MAP_LABEL_RAIDS_PROGRESS, stage);
    }

    /// <summary>Shows the remaining time, or what unlocks the quests.</summary>
    void ShowTime(MapBuilding quest, int seconds) => buildings[quest].Detail = features.MapUnlocks.IsBuildingUnlocked(quest)
        ? Stringonicer.FormatTimerUnit(seconds)
        : features.MapUnlocks.GetUnlockMessage(quest, shortened: true);
}
