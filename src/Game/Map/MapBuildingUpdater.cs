/*
 * Watches the game's features and writes what they report into the view models of the map's
 * buildings, which the buttons observe. The constructor connects the sources with the properties
 * they feed. Alerts that have to be worked out from several objects are recomputed together in
 * Update, which runs on selected changes and when the map is shown. Values are written for locked
 * buildings too, because MapBuildingButton itself holds back the alert and the second line until
 * its building is unlocked.
 */
namespace Brindlefog;

/// <summary>Keeps the houses' second lines, emblems and alerts up to date.</summary>
public sealed class MapBuildingUpdater : ViewModel
{
    readonly Features features;
    readonly IReadOnlyDictionary<MapBuilding, MapBuildingButton.VM> buildings;

    public MapBuildingUpdater(Features features, MapUI.VM map)
    {
        (this.features, buildings) = (features, map.Buildings);
        // The index counts from zero, so index 0 is shown as stage 1.
        observe(features.Raids.MainRaid, its => ShowRoad(its.IsFinished, its.CurrentStageIndex + 1));
        observe(features.DailyQuests.EventTimer, its => ShowTime(MapBuilding.DailyQuest, its.TimeUntilFinished));
        observe(features.WeeklyQuests.EventTimer, its => ShowTime(MapBuilding.WeeklyQuest, its.TimeUntilFinished));
        observe(features.DailyQuests, its => buildings[MapBuilding.DailyQuest].HasAlert = its.HasRewardsAvailable);
        observe(features.WeeklyQuests, its => buildings[MapBuilding.WeeklyQuest].HasAlert = its.HasRewardsAvailable);
        // Without a guild the emblem is set to null, so that leaving a guild clears the picture.
        observe(features.Guilds, its => buildings[MapBuilding.Guild].Emblem =
            its.MyGuild is { } guild ? its.Emblems.GetPicture(guild.PublicGuildProfile.Emblem) : null);
        observe(features.Guilds.QuestService, UpdateGuildAlert, nameof(GuildQuestService.CanCollectAnyReward));
        observe(features.Guilds.ChatService, UpdateGuildAlert, nameof(GuildChatService.HasUnreadMessages));
        observe(features.DailySpins, its => buildings[MapBuilding.DailySpin].HasAlert = its.CanCollectFreeSpin);
        // The flag that raises the alert also picks the text: the call to collect while a free
        // spin waits, otherwise the time until the next one.
        observe(features.DailySpins, its => buildings[MapBuilding.DailySpin].Detail = its.CanCollectFreeSpin
            ? Localizer.L(LC.MAP_LABEL_COLLECT_SPINS)
            : Stringonicer.FormatTimerUnit(its.RemainingTimeTillNextFreeSpin));
        observe(features.Replicator, its => buildings[MapBuilding.Replicator].HasAlert = its.HasFinishedReplicatedMinion);
        observe(features.Tavern, its => buildings[MapBuilding.Tavern].HasAlert = its.HasNewMissions || its.HasFinishedMissions);
        observe(map.Shop, its => buildings[MapBuilding.Shop].HasAlert = its.ShowOtherTabAlert || its.ShowSpecialTabAlert);
        // The button shows the first variant it gets at once and animates later ones.
        observe(features.Reset, its => buildings[MapBuilding.Reset].PictureVariant = its.BuildingStage);
        // Only a strictly higher expected boost raises the alert; at equal boosts there is none.
        observe(features.Reset, its => buildings[MapBuilding.Reset].HasAlert = its.ExpectedGoldBoost > its.GoldBoost);
        // Some changes are reported under the name of the method that makes them.
        // The player can also receive shards on the map. They can make a minion evolvable or complete a collection.
        observe(features.Avatars, Update, nameof(Avatars.GainSpecificShard));
        observe(features.Archive, Update, nameof(Archive.ClaimableCollectionsCount));
        observe(features.Dungeon, Update, nameof(Dungeon.IsStorageFullOnAnyBuilding), nameof(Dungeon.IncreaseUnlockProgressForAllBuildings));
    }

    /// <summary>Updates the alerts that no single property reports. Also called whenever the map is shown.</summary>
    public void Update()
    {
        buildings[MapBuilding.Trainer].HasAlert = features.Avatars.AllAvatars.Any(minion => minion.IsNewlyEvolvable || minion.HasNewArtefactSlot);
        buildings[MapBuilding.Dungeon].HasAlert = features.Dungeon.IsStorageFullOnAnyBuilding || features.Dungeon.Buildings.Any(room => room.IsNew);
        // The player hasn't won a stage of this event yet.
        buildings[MapBuilding.EventRaid].HasAlert = features.Raids.EventRaid.CurrentStageIndex == 0;
        buildings[MapBuilding.Archive].HasAlert = features.Archive.HasClaimableAchievement();
        // The constructor observes neither the tickets nor the event raid, so these two alerts are
        // as fresh as the last call of Update.
        buildings[MapBuilding.Arena].HasAlert = features.Currencies.Tickets > 0;
    }

    /// <summary>
    /// Quests and chat share one alert, so a change in either reads both. If the last reward is
    /// collected while a message is unread, false || true keeps the alert on.
    /// </summary>
    void UpdateGuildAlert() => buildings[MapBuilding.Guild].HasAlert =
        features.Guilds.QuestService.CanCollectAnyReward || features.Guilds.ChatService.HasUnreadMessages;

    void ShowRoad(bool isFinished, int stage)
    {
        const int CompletedPercent = 100;
        var castle = buildings[MapBuilding.MainRaid];
        // Turns the gate from gold to grey; the text below then no longer uses the stage.
        castle.IsDone = isFinished;
        castle.Detail = isFinished
            ? Localizer.LocalizeFormatted(LC.RAID_PROGRESS_SO_FAR, CompletedPercent)
            : Localizer.LocalizeFormatted(LC.MAP_LABEL_RAIDS_PROGRESS, stage);
    }

    /// <summary>Shows the remaining time, or what unlocks the quests.</summary>
    void ShowTime(MapBuilding quest, int seconds) => buildings[quest].Detail = features.MapUnlocks.IsBuildingUnlocked(quest)
        ? Stringonicer.FormatTimerUnit(seconds)
        : features.MapUnlocks.GetUnlockMessage(quest, shortened: true);
}
