/*
 * Builds the game's features in one constructor and then drives them through three lists: dispose
 * actions, update steps and ready checks. Own, AddUpdate and AddReadyCheck fill these lists, and
 * code outside can call them too. After construction, a new player gets GiveStartingItems,
 * AreReady combines the ready checks, and Update passes the elapsed seconds to the steps in the
 * order they were added. Dispose walks the owned features backwards, so a feature goes before the
 * ones it was built on. Features talk to each other through constructor arguments, lambdas that
 * are read later, and the statistics event.
 */
namespace Brindlefog;

/// <summary>
/// All features of a player's game, created from the configuration and the save in an order in which each finds what it needs. The game,
/// the tests, the gallery and the tools all create them here, so a new feature is added only here. An exception in one feature's update
/// doesn't stop the others.
/// </summary>
public sealed class Features : IDisposable
{
    /// <summary>The first blocks the way, the second attacks.</summary>
    static readonly (string Minion, int Place)[] firstSquad = [("Tonka", 2), ("Nibknuckle", 8)];

    /// <summary>
    /// Handed to MapUnlocks as the disabled buildings only when the configuration turns the arena
    /// off.
    /// </summary>
    static readonly HashSet<MapBuilding> arenaBuildings = [MapBuilding.Arena, MapBuilding.Arena_Leaderboard];

    /// <summary>
    /// In order of creation, which Dispose relies on when it goes through the list backwards.
    /// </summary>
    readonly List<Action> disposeActions = [];
    /// <summary>
    /// The order of this list is the order within a frame. It is independent of the order in which
    /// the features were created.
    /// </summary>
    readonly List<FeatureStep> steps = [];
    /// <summary>
    /// An empty list counts as ready, because TrueForAll is true when there is nothing to check.
    /// </summary>
    readonly List<Func<bool>> readyChecks = [];

    /// <summary>
    /// The order of the statements matters: a feature passed directly as an argument must already
    /// exist, or null is passed. Only what is wrapped in a lambda may be created further down.
    /// </summary>
    public Features(ConfigData config, SaveData save, FeatureDependencies dependencies)
    {
        (Config, Save, RequestSave) = (config, save, dependencies.Save);
        // Reading Bans creates the service and subscribes it to the backend, so this comes before
        // the features that might send requests. Being owned first, it is also disposed last.
        Own(dependencies.Bans);
        try
        {
            ArtefactGenerator = new(config.Artefacts);
            AvatarGenerator = new(config.Avatars, ArtefactGenerator);
            // Ads and Tutorial are still null here. The lambdas look them up when called, so
            // nothing may call them until both have been assigned below.
            SquadGenerator = new(AvatarGenerator, new Battleground(dependencies.Random, dependencies.PlaySound), () => Ads!.AdStatBoni,
                () => Tutorial!.MinionsCannotDie, () => Tutorial!.EnemyCannotDie, () => Tutorial!.UnlockedBehaviourSelection);

            // The explanation for a locked shop needs MapUnlocks, which in turn needs Raids. The
            // lambda breaks that circle, as it reads the property only when it runs.
            Currencies = Own(new Currencies(
                config.Currency, dependencies.GetShop, dependencies.Views, save.Currency, dependencies.OpenAddress,
                explainLockedShop: () => dependencies.Views.NavigateTo(new MapLockedBuildingUI.VM(MapBuilding.Shop, dependencies.Views, MapUnlocks!))));
            // The pattern for isArenaUnlocked also covers the time before MapUnlocks exists: it
            // then answers false instead of throwing.
            Avatars = Own(new Avatars(
                save.Avatars, save.Groups, save.PublicGame, save.Artefacts, AvatarGenerator, SquadGenerator,
                getMaxSquadSize: () => config.SquadSize, getMaxPlacements: () => Battleground.PositionSlotCount,
                isArenaUnlocked: () => MapUnlocks is { IsArenaUnlocked: true }));
            Raids = Own(new Raids(config.Raids, save.Raids, new RaidGenerator(config.Raids, SquadGenerator), dependencies.Now));
            Reset = Own(new Reset(config.Reset, save.Reset, Currencies, Raids, Avatars, dependencies.Save));
            MapUnlocks = Own(new MapUnlocks(Raids.MainRaid, config.Map, disabled: config.Arena.IsEnabled ? null : arenaBuildings));
            Hints = Own(new Hints(config.Hints, save.Hints, dependencies.Random, isNewcomer: () => MapUnlocks.IsNewcomer));
            Artefacts = Own(new Artefacts(save.Artefacts, ArtefactGenerator));
            Traps = Own(new Traps(save.Traps, new(config.Traps, dependencies.Random)));
            if (dependencies.SocialProviders.Count > 0)
                ModuleManager.RegisterModule(new SocialPictures(dependencies.SocialProviders));
            // Goes by the list of services, not of providers. A service without a matching
            // provider still gets an account, with null from FirstOrDefault as its provider.
            SocialAccounts =
            [
                .. SocialService.All.Select(service => Own(new SocialAccount(
                    service, dependencies.SocialProviders.FirstOrDefault(provider => provider.Service == service),
                    new(service, dependencies.Preferences), dependencies.Backend, dependencies.Account, dependencies.Saves, config.Achievements,
                    dependencies.Views, dependencies.RestartGame))),
            ];
            PlayerProfile = Own(new PlayerProfile(
                config.Profile, save.Profile, save.PublicProfile, save.PublicGame, dependencies.Backend, dependencies.Account, dependencies.Saves, SocialAccounts));
            // Without an outside ad service, the game's own films take its place, so Ads gets a
            // service either way.
            Ads = Own(new Ads(
                config.Ads, save.Ads, dependencies.Now, dependencies.AdService ?? new FilmService(config.Films, dependencies.Views),
                dependencies.ExternalServiceSettings, dependencies.Views, dependencies.GetShop, isNewcomer: () => MapUnlocks.IsNewcomer));
            // Takes most of the features created so far, and many of those below take it in turn.
            // Something that Rewards has to hand out must therefore be created above this line.
            Rewards = Own(new Rewards(
                save.Rewards, Currencies, Avatars, Artefacts, Reset, Ads, Traps, PlayerProfile, save.Achievements, dependencies));

            // From here on, the Tutorial lambdas given to SquadGenerator have something to read.
            Tutorial = Own(new Tutorial(config.Tutorial, save.Tutorial, Raids.MainRaid, Hints, Ads, dependencies.Saves, dependencies.ShowTutorial));

            Archive = Own(new Archive(config.Archive, save.Archive, Avatars, Rewards));
            Dungeon = Own(new Dungeon(config.Dungeon, save.Dungeon, Avatars, Raids.MainRaid.MaxStageIndex));
            Tavern = Own(new Tavern(config.Tavern, save.Tavern, dependencies.Now, Raids.MainRaid, Avatars, Rewards, dependencies.Random, dependencies.Save));
            Replicator = Own(new Replicator(config.Replicator, save.Replicator, dependencies.Now, Avatars, Rewards));
            DailySpins = Own(new DailySpins(config.DailySpin, save.DailySpin, dependencies.Now, Currencies, Rewards, dependencies.Random, dependencies.Save));
            Shop = Own(new Shop(config.Shop, save.Shop, dependencies.Now, Currencies, Rewards, Ads, dependencies.Random, dependencies.Save));
            // The event below reports only later changes, so the present state has to be copied
            // once by hand.
            Shop.IsInTutorial = Tutorial.IsActive;
            Tutorial.PropertyChanged += (_, _) => Shop.IsInTutorial = Tutorial.IsActive;
            PromoCodes = Own(new PromoCodes(config.PromoCodes, save.PromoCodes, Rewards, dependencies.Now));
            Coupons = Own(new Coupons(new(dependencies.Backend, dependencies.ExternalServiceSettings, save.Coupons, dependencies.Save), Shop, Rewards));
            CurrencyBoni = new(save.CurrencyBoni, Ads, Reset);

            EventRaidLeaderboard = Own(new EventRaidLeaderboard(save.Event, PlayerProfile, Raids, Rewards, dependencies));
            Arena = Own(new Arena(config.Arena, save.Arena, config.Profile, PlayerProfile, Avatars, Currencies, Rewards, dependencies));
            Guilds = Own(new GuildService(config.Guilds, config.Bosses, save.Guild, PlayerProfile, Currencies, Rewards, dependencies));

            // Gets a method of Currencies as a callback, so it can send the player to the other
            // shop without knowing the wallet.
            Achievements = Own(new Achievements(config.Achievements, save.Achievements, Rewards, Currencies.VisitOtherShop));

            // Takes the features that it reports on, so it can't be created before them. The
            // trackers and quests below need it in turn.
            Statistics = new(Avatars, Archive, Dungeon, Artefacts, DailySpins, Reset, Currencies, Raids, Arena, Tavern);
            _ = new AchievementTracker(Achievements, [.. dependencies.PlatformAchievements, .. SocialAccounts], Statistics);
            // Writes straight to the public save without raising a statistics event, so the
            // handlers added below don't take the correction for new minions.
            PublishMinionCount();
            Statistics.OnTrackedEvent += save.PublicGame.TrackStatistic;
            Statistics.OnTrackedEvent += (statistic, _) =>
            {
                // The handler sees each tracked statistic, but only an evolution matters to the
                // tutorial. The amount is ignored.
                if (statistic == StatisticType.EvolvedMinion)
                    Tutorial.OnMinionEvolved();
            };
            // Both conditions on the tutorial must hold: it is complete, and no lesson is running
            // at the moment. They are checked on each call, not now.
            Rating = Own(new Rating(
                config.Rating, save.Rating, dependencies.Views, dependencies.Now, isTutorialComplete: () => Tutorial is { IsComplete: true, IsInTutorial: false },
                isOnMap: () => dependencies.Views.GetTop() is MapUI.VM, dependencies.ExternalServiceSettings, dependencies.OpenAddress));
            Statistics.OnTrackedEvent += Rating.Track;
            // Receives Statistics itself, unlike Rating and the quests, whose Track methods are
            // subscribed here.
            GuildQuestTracker = Own(new GuildQuestTracker(Guilds, save.Guild, Statistics, dependencies.Now));

            DailyQuests = Own(new DailyQuests(config.DailyQuests, save.DailyQuests, dependencies.Now, Rewards, Raids, dependencies.Random));
            Statistics.OnTrackedEvent += DailyQuests.Track;
            WeeklyQuests = Own(new WeeklyQuests(config.WeeklyQuests, save.WeeklyQuests, dependencies.Now, Rewards));
            Statistics.OnTrackedEvent += WeeklyQuests.Track;

            // Not in the order above, because the later ones need what the others have just done.
            AddUpdate(nameof(Raids), seconds => Raids.Update((float)seconds));
            AddUpdate(nameof(EventRaidLeaderboard), EventRaidLeaderboard.Update);
            AddUpdate(nameof(Dungeon), Dungeon.Update);
            // New missions would replace the one that a lesson is about.
            AddUpdate(nameof(Tavern), _ => Tavern.Update(keepsMissions: Tutorial.IsInTutorial));
            // Ignores the elapsed seconds, as do the steps down to Shop. These features were given
            // the Now clock when they were created.
            AddUpdate(nameof(Replicator), _ => Replicator.Update());
            AddUpdate(nameof(DailySpins), _ => DailySpins.Update());
            AddUpdate(nameof(DailyQuests), _ => DailyQuests.Update());
            AddUpdate(nameof(WeeklyQuests), _ => WeeklyQuests.Update());
            AddUpdate(nameof(Shop), _ => Shop.Update());
            AddUpdate(nameof(Rewards), _ => Rewards.Update());
            AddUpdate(nameof(Ads), Ads.Update);
            AddUpdate(nameof(Arena), Arena.Update);
            AddUpdate(nameof(Guilds), Guilds.Update);
            AddUpdate(nameof(GuildQuestTracker), _ => GuildQuestTracker.Update());
        }
        catch
        {
            // A feature that throws leaves the earlier ones alive, and the caller gets no object
            // to dispose. Only those that reached Own are in the list, so properties that are
            // still null do no harm.
            Dispose();
            throw;
        }
    }

    public ConfigData Config { get; }

    public SaveData Save { get; }

    /// <summary>Call this when something has happened that must not be lost.</summary>
    public Action RequestSave { get; }

    public ArtefactGenerator ArtefactGenerator { get; }

    public AvatarGenerator AvatarGenerator { get; }

    public SquadGenerator SquadGenerator { get; }

    public Currencies Currencies { get; }

    public Avatars Avatars { get; }

    public Raids Raids { get; }

    public Reset Reset { get; }

    public MapUnlocks MapUnlocks { get; }

    public Hints Hints { get; }

    public Artefacts Artefacts { get; }

    public Traps Traps { get; }

    /// <summary>One for each third-party service, even if this build can't connect to it.</summary>
    public IReadOnlyList<SocialAccount> SocialAccounts { get; }

    public PlayerProfile PlayerProfile { get; }

    public Ads Ads { get; }

    public Rewards Rewards { get; }

    public Tutorial Tutorial { get; }

    public Archive Archive { get; }

    public Dungeon Dungeon { get; }

    public Tavern Tavern { get; }

    public Replicator Replicator { get; }

    public DailySpins DailySpins { get; }

    public DailyQuests DailyQuests { get; }

    public WeeklyQuests WeeklyQuests { get; }

    public Shop Shop { get; }

    public PromoCodes PromoCodes { get; }

    public Coupons Coupons { get; }

    public CurrencyBoni CurrencyBoni { get; }

    public EventRaidLeaderboard EventRaidLeaderboard { get; }

    /// <summary>
    /// Created even if the configuration disables the arena. That setting only affects which map
    /// buildings MapUnlocks is told to disable.
    /// </summary>
    public Arena Arena { get; }

    public GuildService Guilds { get; }

    public Achievements Achievements { get; }

    public Rating Rating { get; }

    /// <summary>Raises an event for everything that is counted.</summary>
    public StatisticTracker Statistics { get; }

    public GuildQuestTracker GuildQuestTracker { get; }

    /// <summary>Whether every feature is ready to be played. Some have to wait, see <see cref="AddReadyCheck"/>.</summary>
    public bool AreReady => readyChecks.TrueForAll(isReady => isReady());

    /// <summary>Gives a new player the first money, and two minions unless the tutorial introduces them.</summary>
    public void GiveStartingItems()
    {
        // Presents don't count in the statistics.
        Statistics.IsCounting = false;
        Currencies.Reset();
        // During the tutorial the list is empty, so the player starts with the money alone.
        foreach (var (minion, place) in Tutorial.IsActive ? [] : firstSquad)
        {
            // Gives exactly as many shards of the unevolved minion as recruiting takes, so the
            // minion joins by the normal route.
            Avatars.GainSpecificShard(AvatarGenerator.NameToShardId(minion, evolutionLevel: 0), ShardData.ShardsToRecruit);
            // Relies on a new recruit being the last in the list. With no avatars at all, nobody
            // is placed.
            if (Avatars.AllAvatars.LastOrDefault() is { } newcomer)
                Avatars.RaidGroup.AddEntry(newcomer, place);
        }
        Statistics.IsCounting = true;
        // The two recruits weren't counted, so the published number lags behind. With 2 avatars
        // and 0 published, this adds 2 - 0 = 2; when the numbers agree, it adds 0.
        PublishMinionCount();
    }

    /// <summary>Corrects the number of minions that other players see, because some came without being counted.</summary>
    void PublishMinionCount() => Save.PublicGame.TrackStatistic(
        StatisticType.CollectNewAvatar, Avatars.AllAvatars.Count - (int)Save.PublicGame.GetTrackedStatisticValue(StatisticType.CollectNewAvatar));

    /// <summary>Disposes the feature with the game. The last one is disposed first.</summary>
    public T Own<T>(T feature) where T : Model
    {
        // Stores the method, not a call. Returning the feature lets the constructor create,
        // register and assign it in one expression.
        disposeActions.Add(feature.Dispose);
        return feature;
    }

    /// <summary>Updates the feature in every frame, and once for a whole absence.</summary>
    public void AddUpdate(string name, Action<double> update) => steps.Add(new(name, update));

    /// <summary>The game doesn't start until this returns true.</summary>
    public void AddReadyCheck(Func<bool> isReady) => readyChecks.Add(isReady);

    /// <summary>Updates all features, by one frame or by a whole absence.</summary>
    public void Update(double seconds)
    {
        // A step must not call AddUpdate, because a list that changes during foreach makes the
        // loop throw, outside the exception handling of FeatureStep.
        foreach (var step in steps)
            step.Run(seconds);
    }

    public void Dispose()
    {
        // Called as a static method because the list's own Reverse would turn the list around in
        // place and return nothing to loop over.
        foreach (var dispose in Enumerable.Reverse(disposeActions))
            SafeInvoker.Run(dispose, nameof(Dispose));
        // Makes a second call harmless, as there is nothing left to dispose.
        disposeActions.Clear();
    }
}
