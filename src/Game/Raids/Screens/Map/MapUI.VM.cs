/*
 * Creates the screens behind the map, links them with each other and opens them on request. The
 * constructor makes them in the order in which they need one another and registers them with Own.
 * GoTo turns a building into one of the GoTo methods, which hand a kept screen to IViews. Screens
 * of single minions and the popup of the special offer are made later, on demand. Resume refreshes
 * what the map shows, and onDispose takes everything registered down again.
 */
namespace Brindlefog;

public sealed partial class MapUI
{
    /// <summary>
    /// Home, and the way to every other screen. A feature makes its screen here once and shows it in its <c>GoTo</c>.
    /// </summary>
    [VMView<MapUI>]
    public sealed class VM : ViewModel
    {
        readonly List<ViewModel> own = [];
        /// <summary>
        /// Only for finding a screen again by its minion. The same screens are in own too, which
        /// takes care of disposing them.
        /// </summary>
        readonly Dictionary<IAvatar, AvatarDetailedView.VM> minionScreens = [];
        readonly Features features;
        readonly SettingsUI.VM settings;
        readonly SoundManager sound;
        readonly IViews views;
        readonly MapNews news;

        readonly MainRaidVM mainRaid;
        readonly ArmouryView.VM armoury;
        readonly AvatarTrainerUI.VM avatarTrainer;
        readonly EventRaidVM eventRaid;
        readonly ArchiveUI.VM archive;
        readonly ResetUI.VM reset;
        readonly DungeonUI.VM dungeon;
        readonly TavernUI.VM tavern;
        readonly AchievementsUI.VM achievements;
        readonly DailySpinUI.VM spin;
        readonly DailyQuestsUI.VM dailyQuests;
        readonly WeeklyQuestsUI.VM weeklyQuests;
        readonly WeeklyQuestsWaitPopup.VM weeklyQuestWait;
        readonly ReplicatorUI.VM replicator;
        readonly ArenaUI.VM arena;
        readonly ArenaLeaderboardUI.VM arenaLeaderboard;
        readonly AvatarTrainerUI.VM arenaSquad;
        readonly GuildsUI.VM guilds;
        readonly GuildLeaderboardUI.VM guildLeaderboard;
        readonly PlayerOverviewDisplay.VM players;
        /// <summary>
        /// The popup of the last visit to the offer, not the timer in SpecialOffer. It is replaced
        /// on each visit and therefore kept out of own; null before the first visit or if there was
        /// no offer.
        /// </summary>
        ShopSpecialPopupUI.VM? specialOffer;

        public VM(Features features, SettingsUI.VM settings, SoundManager sound, IViews views)
        {
            (this.features, this.settings, this.sound, this.views) = (features, settings, sound, views);
            Shop = Own(new ShopUI.VM(features.Shop, features.Reset, features.Avatars, features.Currencies, features.PromoCodes, views));
            // CurrencyBar and Boosts are assigned inside these calls. Both have to be set before
            // WatchedBattles is made below, which takes them.
            views.Show(CurrencyBar = Own(new CurrencyUI.VM(features.Currencies)));
            views.Show(Boosts = Own(new AdsInfoUI.VM(features, views)));
            // No field needs this object, but own has to know it so that it is disposed with the
            // map.
            Own(new RewardDialogs(features, views));

            // Makes a button for every value of MapBuilding, the quests and leaderboards included.
            // GoTo runs only on a click, so the buttons can be made before the screens to which
            // they lead; the trainer below already needs the one of the arena.
            Buildings = Enum.GetValues<MapBuilding>().ToDictionary(
                building => building, building => Own(new MapBuildingButton.VM(building, features.MapUnlocks, views, () => GoTo(building))));
            follow(features.PlayerProfile, its => Profile = its.PublicProfile);

            players = Own(new PlayerOverviewDisplay.VM(views, features.PlayerProfile, features.Arena, features.Guilds));
            var battles = new WatchedBattles(features.SquadGenerator.Ground, views, sound, CurrencyBar) { Boosts = Boosts, Ads = features.Ads, Tutorial = features.Tutorial };
            // These callbacks reach for fields that are still null here: GoToAvatars uses
            // avatarTrainer, and DetailsOf passes on armoury and would keep a screen made without
            // it. They must not be called before the constructor has set those fields.
            var raids = new RaidSurroundings(features, battles, views)
            {
                EditSquad = GoToAvatars,
                ShowMinion = minion => DetailsOf(minion).Open(),
                CanEditSquad = () => features.MapUnlocks.IsBuildingUnlocked(MapBuilding.Trainer),
                KnowsUpgrades = () => !features.Tutorial.IsActive,
                ShowHint = features.Hints.ShowNextHint,
                ShowPlayer = ShowPlayer,
                FindUnlock = level => UnlockNotices.Find(this, level),
                CountWins = wins => UnlockNotices.CountWins(this, features.Dungeon, wins),
            };
            mainRaid = Own(new MainRaidVM(raids));
            eventRaid = Own(new EventRaidVM(raids, features.EventRaidLeaderboard));
            armoury = Own(new ArmouryView.VM(features.Artefacts, features.Currencies, views));
            avatarTrainer = Own(new AvatarTrainerUI.VM(features.Avatars, features.Artefacts, features.Currencies, DetailsOf, views, explainLock: Buildings[MapBuilding.Arena].GoToBuilding));
            // The same kind of screen as avatarTrainer, but for the squad of the arena. A function
            // supplies PvPSquadIndex, so the screen can ask for the current value instead of
            // keeping the one from its creation.
            arenaSquad = Own(new AvatarTrainerUI.VM(
                features.Avatars, features.Artefacts, features.Currencies, DetailsOf, views, getSquad: () => features.Avatars.PvPSquadIndex));
            arenaLeaderboard = Own(new ArenaLeaderboardUI.VM(features.Arena, features.Avatars, views) { ShowPlayer = ShowPlayer });
            // The copy made by "with" changes only EditSquad, so the arena shares its battles and
            // other callbacks with the raids but sends the player to its own squad. It takes
            // arenaLeaderboard, which must exist by now.
            arena = Own(new ArenaUI.VM(features.Arena, raids with { EditSquad = GoToArenaSquad }, arenaLeaderboard));
            archive = Own(new ArchiveUI.VM(features.Archive, features.AvatarGenerator, views, features.Currencies.VisitMinionShop));
            reset = Own(new ResetUI.VM(features.Reset, views));
            var production = new ProductionSurroundings(features, DetailsOf, sound, views);
            dungeon = Own(new DungeonUI.VM(production));
            replicator = Own(new ReplicatorUI.VM(production));
            tavern = Own(new TavernUI.VM(features.Tavern, features.Avatars, features.Currencies, DetailsOf, views));
            spin = Own(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, views));
            // The inner Own runs first, so the starter of the boss battles stands before guilds in
            // own and is disposed after it, when guilds can no longer ask it for a fight.
            guilds = Own(new GuildsUI.VM(new GuildSurroundings(features, views) { EditSquad = GoToAvatars, ShowPlayer = ShowPlayer, FightBoss = Own(new BossBattleStarter(features, battles, views)).StartBattle }));
            guildLeaderboard = Own(new GuildLeaderboardUI.VM(features.Guilds, views));
            achievements = Own(new AchievementsUI.VM(features.Achievements, features.Currencies, views) { Accounts = [.. features.SocialAccounts.Where(account => account.IsSupported)] });
            follow(features.Achievements, its => HasAchievementAlert = its.HasNewClaimableAchievement);
            dailyQuests = Own(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
            weeklyQuests = Own(new WeeklyQuestsUI.VM(features.WeeklyQuests, features.Avatars, views));
            weeklyQuestWait = Own(new WeeklyQuestsWaitPopup.VM(features.WeeklyQuests, views));
            // LoserUI.VM asks for an offer when CurrentHint changes to null. Until the daily spin
            // is unlocked the answer is null, and then nothing opens.
            Own(new LoserUI.VM(features.Hints, views, findOffer: () =>
                features.MapUnlocks.IsDailySpinUnlocked ? ShopLoserPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views) : null));
            follow(features.Shop, its => Announce(its.CurrentSpecial));
            // Takes Buildings, mainRaid and Shop, so it can't be made before them.
            news = Own(new MapNews(features, Buildings, mainRaid, Shop));
        }

        /// <summary>What the player owns, above all screens. Fights hide it.</summary>
        public CurrencyUI.VM CurrencyBar { get; }

        /// <summary>The running boosts, above all screens.</summary>
        public AdsInfoUI.VM Boosts { get; }

        public ShopUI.VM Shop { get; }

        public MainRaidVM MainRaid => mainRaid;

        public AvatarTrainerUI.VM Trainer => avatarTrainer;

        public ReplicatorUI.VM Replicator => replicator;

        public TavernUI.VM Tavern => tavern;

        public DailySpinUI.VM Spin => spin;

        public ResetUI.VM Altar => reset;

        /// <summary>The houses, and the two panels of the quests.</summary>
        public IReadOnlyDictionary<MapBuilding, MapBuildingButton.VM> Buildings { get; }

        public MapUnlocks MapUnlocks => features.MapUnlocks;

        /// <summary>The record stays the same while it changes.</summary>
        public PublicProfileData Profile { get; private set => setProperty(ref field, value, (_, _) => false); } = null!;

        /// <summary>Those who walk about between the houses.</summary>
        public IReadOnlyList<IAvatar> Squad { get; private set => setProperty(ref field, value); } = [];

        /// <summary>A medal waits that the player doesn't know of.</summary>
        public bool HasAchievementAlert { get; private set => setProperty(ref field, value); }

        /// <summary>How long the offer stays that everybody should see.</summary>
        public ShopItemTimerUI.VM? SpecialOffer { get; private set => setProperty(ref field, value); }

        /// <summary>Whether there is a way to a building at all, open or not.</summary>
        public bool IsShown(MapBuilding building) => building switch
        {
            MapBuilding.EventRaid or MapBuilding.EventRaid_Leaderboard => features.Raids.IsEventRaidEnabled,
            MapBuilding.DailyQuest or MapBuilding.WeeklyQuest or MapBuilding.Arena or MapBuilding.Arena_Leaderboard => MapUnlocks.IsThere(building),
            _ => true,
        };

        /// <summary>Leaves whatever is open.</summary>
        public void GoToMap() => views.NavigateBack(typeof(VM));

        /// <summary>To where a building leads, locked or not.</summary>
        public void GoTo(MapBuilding building)
        {
            // The constructor makes a button for each value of MapBuilding, so a new value needs
            // an arm here. A forgotten one isn't noticed at the start: it throws when somebody
            // goes there.
            Action go = building switch
            {
                MapBuilding.MainRaid => GoToRaids,
                MapBuilding.EventRaid => GoToEventRaid,
                MapBuilding.EventRaid_Leaderboard => GoToEventRaidLeaderboard,
                MapBuilding.Trainer => GoToAvatars,
                MapBuilding.Dungeon => GoToDungeon,
                MapBuilding.Reset => GoToReset,
                MapBuilding.Shop => GoToStore,
                MapBuilding.DailySpin => GoToSpin,
                MapBuilding.DailyQuest => GoToDailyQuests,
                MapBuilding.WeeklyQuest => GoToWeeklyQuests,
                MapBuilding.Tavern => GoToTavern,
                MapBuilding.Arena => GoToArena,
                MapBuilding.Arena_Leaderboard => GoToArenaLeaderboard,
                MapBuilding.Guild => GoToGuild,
                MapBuilding.Guild_Leaderboard => GoToGuildLeaderboard,
                MapBuilding.Archive => GoToArchive,
                MapBuilding.Replicator => GoToReplicator,
                _ => throw new ArgumentOutOfRangeException(nameof(building), building, "This building leads nowhere."),
            };
            go();
        }

        public void GoToSettings() => views.NavigateTo(settings);

        public void GoToProfile() => settings.GoToProfile();

        public void GoToAchievements()
        {
            // The screen is kept between visits, so its order is renewed each time before it
            // opens.
            achievements.Sort();
            views.NavigateTo(achievements);
        }

        public void GoToRaids() => views.NavigateTo(mainRaid);

        public void GoToEventRaid() => views.NavigateTo(eventRaid);

        /// <summary>
        /// The ranking belongs to EventRaidVM, so it is opened through it, without a stop at the
        /// raid itself.
        /// </summary>
        public void GoToEventRaidLeaderboard() => eventRaid.ShowLeaderboard();

        public void GoToAvatars()
        {
            // The trainer is kept between visits, so it is told to show the minions each time
            // before it opens.
            avatarTrainer.ShowMinions();
            views.NavigateTo(avatarTrainer);
        }

        public void GoToDungeon() => views.NavigateTo(dungeon);

        public void GoToReset() => views.NavigateTo(reset);

        public void GoToStore() => views.NavigateTo(Shop);

        /// <summary>The offer that everybody should see.</summary>
        public void GoToShopSpecial()
        {
            // The popup of the last visit goes before a new one is made. Create can return null;
            // then nothing opens, and the field is null too, so the old popup isn't disposed a
            // second time.
            specialOffer?.Dispose();
            specialOffer = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views);
            if (specialOffer is not null)
                views.NavigateTo(specialOffer);
        }

        public void GoToSpin() => views.NavigateTo(spin);

        public void GoToDailyQuests() => views.NavigateTo(dailyQuests);

        /// <summary>
        /// The state is read on each call: QuestInactive leads to the popup for waiting, every
        /// other state to the quests.
        /// </summary>
        public void GoToWeeklyQuests() => views.NavigateTo(features.WeeklyQuests.State == WeeklyQuestState.QuestInactive ? weeklyQuestWait : weeklyQuests);

        public void GoToTavern() => views.NavigateTo(tavern);

        public void GoToArena() => views.NavigateTo(arena);

        public void GoToArenaLeaderboard() => views.NavigateTo(arenaLeaderboard);

        public void GoToGuild() => views.NavigateTo(guilds);

        public void GoToGuildLeaderboard() => views.NavigateTo(guildLeaderboard);

        public void GoToArchive() => views.NavigateTo(archive);

        public void GoToReplicator() => views.NavigateTo(replicator);

        /// <summary>All about another player, or about oneself.</summary>
        public void ShowPlayer(string userId) => players.Open(userId).Forget();

        public override void Resume()
        {
            sound.CrossFadeToMenuMusic();
            // A copy of the squad as it is now. Changes made on another screen reach the map with
            // the next Resume, not at once.
            Squad = [.. features.Avatars.RaidAvatars];
            features.Currencies.LookForShop();
            news.Update();
        }

        /// <summary>Asks before it leaves.</summary>
        public override void Close() => views.NavigateTo(new PopupUI.VM(
            Localizer.L(LC.POPUP_TITLE_QUIT),
            Localizer.L(LC.POPUP_BODY_QUIT),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_STAY), views.NavigateBack, ButtonSFX.SoundType.Cancel),
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_QUIT), Game.Quit),
            ],
            showCloseBtn: true, views.NavigateBack));

        protected override void onDispose()
        {
            // The popup and the timer of the offer are replaced while the game runs and aren't in
            // own, so they need their own lines here. Either may be null.
            specialOffer?.Dispose();
            SpecialOffer?.Dispose();
            // Backwards, because later screens were given earlier ones: arena goes before
            // arenaLeaderboard, and the trainer before the button of the arena that it uses.
            foreach (var screen in Enumerable.Reverse(own))
                screen.Dispose();
        }

        /// <summary>
        /// The counterpart of GoToAvatars for the arena, which gets it as EditSquad.
        /// </summary>
        void GoToArenaSquad()
        {
            arenaSquad.ShowMinions();
            views.NavigateTo(arenaSquad);
        }

        void Announce(SpecialShopItem? offer)
        {
            // The timer of the previous offer is disposed before another takes its place. Without
            // an offer SpecialOffer becomes null.
            SpecialOffer?.Dispose();
            SpecialOffer = offer is null ? null : new(offer);
        }

        /// <summary>All about one minion, for every screen that shows minions: made when somebody wants to see it, and kept.</summary>
        public AvatarDetailedView.VM DetailsOf(IAvatar avatar)
        {
            // The first request for a minion makes its screen and gives it to Own; later ones for
            // the same key find it, so the raids, the trainers and the tavern share one screen for
            // each minion.
            if (!minionScreens.TryGetValue(avatar, out var details))
                minionScreens[avatar] = details = Own(new AvatarDetailedView.VM(features.Avatars, avatar, features.Artefacts, armoury, features.Currencies, views));
            return details;
        }

        /// <summary>Goes with the map.</summary>
        T Own<T>(T screen) where T : ViewModel
        {
            // The place in this list decides when a screen is disposed. One that is created
            // without this call outlives the map unless onDispose names it.
            own.Add(screen);
            return screen;
        }
    }
}
