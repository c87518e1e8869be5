/*
 * Connects the game's features to the analytics service while consent is given. A consent change
 * creates or disposes the Tracker, and with it the property bindings and event subscriptions whose
 * handlers turn progress into milestones. Handlers for one-time milestones consult the saved flags
 * and the league counter, so that these go out once even though events, property changes and
 * Validate can all lead to them. Registering must create the tracker before it validates, because
 * the flags are set even when there is no tracker to send with.
 */
namespace Brindlefog;

/// <summary>
/// Watches the player's progress for milestones and sends them to the analytics service, as long as the player agrees. Arena leagues, and the
/// first guild, guild quest and donation, are sent later if the player reached them before agreeing.
/// </summary>
public sealed class Tracking : Model
{
    const SDKIdentifier Service = SDKIdentifier.AttributionSDK;

    /// <summary>The stages to win, as players count them.</summary>
    static readonly (int Level, Func<ITrackable> Milestone)[] raidLevels =
    [
        (50, () => new LevelFiftyAchievedTrackable()),
        (150, () => new LevelOneHundredAndFiftyAchievedTrackable()),
        (250, () => new LevelTwoHundredAndFiftyAchievedTrackable()),
    ];

    /// <summary>From the second-lowest league, which players know as League 4. Everybody starts in the lowest, so it has no milestone.</summary>
    static readonly Func<ITrackable>[] leagues =
    [
        () => new ArenaLeagueFourAchieved(),
        () => new ArenaLeagueThreeAchieved(),
        () => new ArenaLeagueTwoAchieved(),
        () => new ArenaLeagueOneAchieved(),
    ];

    readonly ITrackerSetup setup;
    readonly Features features;
    readonly TrackingSaveData data;
    readonly PropertyBinding binding = new();
    /// <summary>
    /// One entry for each event subscribed to in Register, run and emptied by Unregister.
    /// </summary>
    readonly List<Action> unsubscribeActions = [];
    /// <summary>
    /// Null while nothing is tracked; OnConsentChanged uses this to tell whether there is something
    /// to start or stop.
    /// </summary>
    Tracker? tracker;

    public Tracking(ITrackerSetup setup, Features features)
    {
        (this.setup, this.features) = (setup, features);
        data = features.Save.Tracking;
        ConsentManager.RegisterOnConsentChange(Service, OnConsentChanged);
        // Applies the consent that exists already, since the registration above is for changes. It
        // needs setup, features and data, so it stays last.
        OnConsentChanged(ConsentManager.HasConsent(Service));
    }

    /// <summary>
    /// Being told the same consent twice changes nothing, because the tracker's presence is
    /// compared as well.
    /// </summary>
    public void OnConsentChanged(bool consent)
    {
        if (consent && tracker is null)
            Register();
        else if (!consent && tracker is not null)
            Unregister();
    }

    /// <summary>Starts tracking.</summary>
    public void Register()
    {
        // Call this only while there is no tracker. A second call would subscribe every handler
        // again and replace the running tracker without disposing it.
        tracker = new Tracker(setup);
        binding
            .Register(nameof(Raid.MaxStageIndex), change => TrackRaidLevels(change.OldValue<int>(), change.NewValue<int>()))
            .Register(nameof(Tutorial.IsComplete), () => Track(new TutorialDoneTrackable()))
            .Register(nameof(Reset.TotalResets), TrackReset)
            .Register(nameof(DailySpins.SpinsUsed), () => Track(new SpinTrackable()))
            .Register(nameof(Arena.MaxLeagueReached), TrackLeagues)
            .Register(nameof(Arena.OwnEntry), TrackLeagues);
        foreach (var source in Sources)
            binding.Bind(source);

        foreach (var building in features.Dungeon.Buildings)
        {
            // Declared inside the loop so that each handler keeps its own building, and named so
            // that the same handler can be removed later.
            void TrackMine() => Track(CreateMineMilestone(building.Product));
            Subscribe(() => building.OnUnlock += TrackMine, () => building.OnUnlock -= TrackMine);
        }
        var (guilds, save) = (features.Guilds, features.Save.Guild);
        Subscribe(() => features.Tavern.OnMissionFinished += TrackMission, () => features.Tavern.OnMissionFinished -= TrackMission);
        Subscribe(() => features.Archive.OnCollectionRewardClaimed += TrackCollection, () => features.Archive.OnCollectionRewardClaimed -= TrackCollection);
        Subscribe(() => features.Currencies.OnCurrencyConvertion += TrackTickets, () => features.Currencies.OnCurrencyConvertion -= TrackTickets);
        Subscribe(() => guilds.OnGuildChange += TrackGuild, () => guilds.OnGuildChange -= TrackGuild);
        Subscribe(() => save.OnParticipateInGuildQuest += TrackGuildQuest, () => save.OnParticipateInGuildQuest -= TrackGuildQuest);
        Subscribe(() => guilds.OnGuildDonation += TrackDonation, () => guilds.OnGuildDonation -= TrackDonation);
        Subscribe(() => guilds.ChatService.OnMessageSent += TrackChat, () => guilds.ChatService.OnMessageSent -= TrackChat);
        Subscribe(() => guilds.OnGuildImprovementPurchase += TrackImprovement, () => guilds.OnGuildImprovementPurchase -= TrackImprovement);
        Subscribe(() => guilds.OnBossFinished += TrackBoss, () => guilds.OnBossFinished -= TrackBoss);
        Subscribe(() => guilds.OnBossFightFinished += TrackBossFight, () => guilds.OnBossFightFinished -= TrackBossFight);
        // Comes last, when the tracker exists, to catch up on what was reached before.
        Validate();
    }

    /// <summary>
    /// Releases everything that Register attached, so that a later consent can register afresh
    /// without handlers running twice.
    /// </summary>
    public void Unregister()
    {
        foreach (var source in Sources)
            binding.Free(source);
        binding.Clear();
        unsubscribeActions.ForEach(unsubscribe => unsubscribe());
        // Without this, the next Unregister would run the old entries again.
        unsubscribeActions.Clear();
        tracker?.Dispose();
        tracker = null;
    }

    /// <summary>Sends the leagues and guild milestones that were reached while nothing was tracked.</summary>
    public void Validate()
    {
        // Can run repeatedly, as it does on every guild change: the league counter and the flags
        // keep a milestone from being sent twice.
        TrackLeagues();
        if (!data.JoinedGuild && features.Save.Guild.GuildJoinedCounter >= 1)
        {
            data.JoinedGuild = true;
            Track(new JoinedGuild());
        }
        // Checks the participation itself, whereas TrackDonation checks only its flag and so needs
        // the condition here.
        TrackGuildQuest();
        if (features.Guilds.HasMadeAnyDonations)
            TrackDonation();
    }

    protected override void onDispose()
    {
        // Done first, so that no change of consent can start tracking again after the teardown.
        ConsentManager.UnregisterOnConsentChange(Service, OnConsentChanged);
        Unregister();
    }

    /// <summary>
    /// Register binds these and Unregister frees them. A property handled in Register is noticed
    /// only if its owner is listed here.
    /// </summary>
    IEnumerable<IPropertyNotifier> Sources => [features.Raids.MainRaid, features.Tutorial, features.Reset, features.DailySpins, features.Arena];

    static ITrackable? CreateMineMilestone(Building.ProductType productType) => productType switch
    {
        Building.ProductType.Gold => new GoldMineAchievedTrackable(),
        Building.ProductType.Diamond => new DiamondMineAchievedTrackable(),
        Building.ProductType.Soul => new SoulMineAchievedTrackable(),
        Building.ProductType.Portal => new PortalMineAchievedTrackable(),
        Building.ProductType.Artefact => new ArtefactMineAchievedTrackable(),
        Building.ProductType.Trap => new TrapMineAchievedTrackable(),
        _ => null,
    };

    /// <summary>
    /// Subscribes at once and keeps the counterpart for Unregister. Both actions must name the same
    /// handler, or it stays attached.
    /// </summary>
    void Subscribe(Action subscribe, Action unsubscribe)
    {
        subscribe();
        unsubscribeActions.Add(unsubscribe);
    }

    /// <summary>
    /// Does nothing without a tracker. Null is allowed, and Tracker ignores it, so the handlers can
    /// return null for cases that have no milestone.
    /// </summary>
    void Track(ITrackable? item) => tracker?.Track(item);

    /// <summary>
    /// Sends every level crossed by this change, not just the last: from 40 to 160 it sends those
    /// for 50 and 150. From 50 to 51 it sends nothing, as 50 was reached before.
    /// </summary>
    void TrackRaidLevels(int previouslyWon, int won)
    {
        foreach (var (level, milestone) in raidLevels)
            if (previouslyWon < level && level <= won)
                Track(milestone());
    }

    /// <summary>The raid still has the stage that was reached before the reset.</summary>
    void TrackReset() => Track((features.Raids.MainRaid.CurrentStageIndex + 1) switch
    {
        < 25 => new ResetRaidBelowLevelTwentyFife(),
        < 100 => new ResetRaidBelowLevelOneHundred(),
        < 200 => new ResetRaidBelowLevelTwoHundred(),
        < 300 => new ResetRaidBelowLevelThreeHundred(),
        _ => null,
    });

    /// <summary>
    /// Only exact durations match; a mission of 4.5 hours has no milestone.
    /// </summary>
    void TrackMission(TavernMission mission) => Track(mission.Duration.TotalHours switch
    {
        4 => new TavernFourHoursMissionTrackable(),
        8 => new TavernEightHoursMissionTrackable(),
        12 => new TavernTwelveHoursMissionTrackable(),
        _ => null,
    });

    void TrackCollection(ArchiveCollection collection) => Track(ArchiveCollectionTrackable.FromCollectionId(collection.ID));

    void TrackTickets(Currency? currency) => Track(BoughtTicketsTrackable.FromTicketType(currency));

    void TrackImprovement(string id) => Track(PurchaseGuildImprovementTrackable.FromId(id));

    void TrackBoss() => Track(new BossDone());

    /// <summary>
    /// The kills are reduced to a variant: 5 kills become "BossFightTrackable_4".
    /// </summary>
    void TrackBossFight(int kills) => Track(BossFightTrackable.FromWonFights(kills));

    /// <summary>
    /// Takes the higher of the recorded maximum and the player's own entry, which may be missing
    /// and then counts as 0.
    /// </summary>
    void TrackLeagues()
    {
        var reached = Math.Max(features.Arena.MaxLeagueReached, features.Arena.OwnEntry?.League ?? 0);
        // The counter is both the number of leagues sent and the index of the next. With 1 tracked
        // and 3 reached, it sends the entries at 1 and 2, League 3 and League 2, and ends at 3.
        // The cap keeps the index inside the array.
        for (; data.LeagueTracked < Math.Min(reached, leagues.Length); data.LeagueTracked++)
            Track(leagues[data.LeagueTracked]());
    }

    /// <summary>Membership and donations are only known after the server has sent them.</summary>
    void TrackGuild(Guild? _) => Validate();

    void TrackGuildQuest()
    {
        if (!data.GuildMissionParticipated && features.Save.Guild.HasParticipatedInAnyQuest)
        {
            data.GuildMissionParticipated = true;
            Track(new GuildMissionParticipated());
        }
    }

    /// <summary>
    /// As an event handler it takes the donation for granted; other callers must make sure that
    /// there was one.
    /// </summary>
    void TrackDonation()
    {
        if (!data.DonatedToGuild)
        {
            data.DonatedToGuild = true;
            Track(new DonatedToGuild());
        }
    }

    /// <summary>
    /// Validate has no counterpart for this, so only a message sent while tracking is on counts.
    /// </summary>
    void TrackChat()
    {
        if (!data.UsedGuildChat)
        {
            data.UsedGuildChat = true;
            Track(new UsedGuildChat());
        }
    }
}
