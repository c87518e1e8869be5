/*
 * Builds the view models of the screens behind the map and navigates to them. A building button
 * calls GoTo, which picks a GoTo method; that method reads a property, and the first read creates
 * the view model and keeps it for later visits. Screens share state through the cached Raids,
 * Production and Battles and through DetailsOf. The properties rely on the fields, CurrencyBar,
 * Boosts and Buildings that the constructor sets, so they must not be read before these are
 * filled.
 */
namespace Brindlefog;

public sealed partial class MapUI
{
    /// <summary>
    /// The screens that the map opens. Each view model is created on first use, so their order doesn't matter. A new screen needs
    /// a property, a <c>GoTo</c> method and a line in <see cref="GoTo(MapBuilding)"/>.
    /// </summary>
    public sealed partial class VM
    {
        /// <summary>
        /// One entry for each avatar that was asked for. DetailsOf fills it, and entries stay as
        /// long as this view model.
        /// </summary>
        readonly Dictionary<IAvatar, AvatarDetailedView.VM> minionScreens = [];
        /// <summary>
        /// Not passed to own, because each GoToShopSpecial replaces it; that method and onDispose
        /// dispose it instead.
        /// </summary>
        ShopSpecialPopupUI.VM? specialOfferPopup;

        public MainRaidVM MainRaid => field ??= own(new MainRaidVM(Raids));

        EventRaidVM EventRaid => field ??= own(new EventRaidVM(Raids, features.EventRaidLeaderboard));

        /// <summary>
        /// Whether a lock can be explained is decided once, at the first read: with the arena
        /// disabled, explainLock stays null.
        /// </summary>
        public AvatarTrainerUI.VM Trainer => field ??= own(new AvatarTrainerUI.VM(
            features.Avatars, features.Artefacts, features.Currencies, DetailsOf, views,
            explainLock: MapUnlocks.IsEnabled(MapBuilding.Arena) ? Buildings[MapBuilding.Arena].GoToBuilding : null));

        DungeonUI.VM Dungeon => field ??= own(new DungeonUI.VM(Production));

        public ResetUI.VM Altar => field ??= own(new ResetUI.VM(features.Reset, views));

        public ShopUI.VM Shop => field ??= own(new ShopUI.VM(features.Shop, features.Reset, features.Avatars, features.Currencies, features.PromoCodes, views));

        public DailySpinUI.VM Spin => field ??= own(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, views));

        DailyQuestsUI.VM DailyQuests => field ??= own(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));

        WeeklyQuestsUI.VM WeeklyQuests => field ??= own(new WeeklyQuestsUI.VM(features.WeeklyQuests, features.Avatars, views));

        WeeklyQuestsWaitPopup.VM WeeklyQuestsWait => field ??= own(new WeeklyQuestsWaitPopup.VM(features.WeeklyQuests, views));

        public TavernUI.VM Tavern => field ??= own(new TavernUI.VM(features.Tavern, features.Avatars, features.Currencies, DetailsOf, views));

        /// <summary>
        /// The with expression changes EditSquad in a copy, so the arena leads to its own squad
        /// while the shared Raids still leads to GoToAvatars.
        /// </summary>
        ArenaUI.VM Arena => field ??= own(new ArenaUI.VM(features.Arena, Raids with { EditSquad = GoToArenaSquad }, ArenaLeaderboard));

        ArenaLeaderboardUI.VM ArenaLeaderboard => field ??= own(new ArenaLeaderboardUI.VM(features.Arena, features.Avatars, views) { ShowPlayer = ShowPlayer });

        /// <summary>
        /// A second trainer beside Trainer. The squad index is passed as a function, so it is read
        /// from Avatars at each call instead of being fixed at creation.
        /// </summary>
        AvatarTrainerUI.VM ArenaSquad => field ??= own(new AvatarTrainerUI.VM(
            features.Avatars, features.Artefacts, features.Currencies, DetailsOf, views, getSquadIndex: () => features.Avatars.PvPSquadIndex));

        GuildsUI.VM Guilds => field ??= own(new GuildsUI.VM(new GuildDependencies(features, views)
        {
            EditSquad = GoToAvatars, ShowPlayer = ShowPlayer, FightBoss = own(new BossBattleStarter(features, Battles, views)).StartBattle,
        }));

        GuildLeaderboardUI.VM GuildLeaderboard => field ??= own(new GuildLeaderboardUI.VM(features.Guilds, views));

        ArchiveUI.VM Archive => field ??= own(new ArchiveUI.VM(features.Archive, features.AvatarGenerator, views, features.Currencies.VisitMinionShop));

        public ReplicatorUI.VM Replicator => field ??= own(new ReplicatorUI.VM(Production));

        /// <summary>
        /// The supported accounts are filtered once, when the view model is created.
        /// </summary>
        AchievementsUI.VM Achievements => field ??= own(new AchievementsUI.VM(features.Achievements, features.Currencies, views)
        {
            Accounts = [.. features.SocialAccounts.Where(account => account.IsSupported)],
        });

        PlayerOverviewDisplay.VM Players => field ??= own(new PlayerOverviewDisplay.VM(views, features.PlayerProfile, features.Arena, features.Guilds));

        ArmouryView.VM Armoury => field ??= own(new ArmouryView.VM(features.Artefacts, features.Currencies, views));

        /// <summary>
        /// Shared by the main raid and the event raid, and copied for the arena. The lambdas look
        /// up unlocks only when they are called, with this view model as it is then.
        /// </summary>
        RaidDependencies Raids => field ??= new(features, Battles, views)
        {
            EditSquad = GoToAvatars,
            ShowHint = features.Hints.ShowNextHint,
            ShowPlayer = ShowPlayer,
            FindUnlock = level => UnlockNotices.Find(this, level),
            RecordWins = wins => UnlockNotices.RecordWins(this, features.Dungeon, wins),
        };

        ProductionDependencies Production => field ??= new(features, DetailsOf, sound, views);

        /// <summary>
        /// One starter serves raids, arena and guild bosses, so they share the same currency bar
        /// and boosts.
        /// </summary>
        InteractiveBattleStarter Battles => field ??= new(features.SquadGenerator.Ground, views, sound, CurrencyBar)
        {
            Boosts = Boosts, Ads = features.Ads, Tutorial = features.Tutorial,
        };

        /// <summary>Opens a building's screen, even if the building is locked.</summary>
        public void GoTo(MapBuilding building)
        {
            // The switch only selects the method, and the call follows below, so an unknown value
            // throws before anything is navigated.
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
                _ => throw new ArgumentOutOfRangeException(nameof(building), building, "This building has no screen."),
            };
            go();
        }

        public void GoToRaids() => views.NavigateTo(MainRaid);

        public void GoToEventRaid() => views.NavigateTo(EventRaid);

        /// <summary>
        /// Goes through the event raid's view model, which is created here if the event raid wasn't
        /// opened before.
        /// </summary>
        public void GoToEventRaidLeaderboard() => EventRaid.ShowLeaderboard();

        public void GoToAvatars()
        {
            // Runs on every visit, before the navigation, because Trainer is reused and may have
            // been left in another state.
            Trainer.ShowMinions();
            views.NavigateTo(Trainer);
        }

        public void GoToDungeon() => views.NavigateTo(Dungeon);

        public void GoToReset() => views.NavigateTo(Altar);

        public void GoToStore() => views.NavigateTo(Shop);

        /// <summary>Shows the current special offer, if there is one.</summary>
        public void GoToShopSpecial()
        {
            // The old popup goes first. If Create returns null, the field becomes null too, so the
            // disposed popup is neither shown nor disposed again.
            specialOfferPopup?.Dispose();
            specialOfferPopup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views);
            if (specialOfferPopup is not null)
                views.NavigateTo(specialOfferPopup);
        }

        public void GoToSpin() => views.NavigateTo(Spin);

        public void GoToDailyQuests() => views.NavigateTo(DailyQuests);

        /// <summary>
        /// The state is read at each call, so the same button leads to the waiting popup while the
        /// quest is inactive and to the quests otherwise.
        /// </summary>
        public void GoToWeeklyQuests() => views.NavigateTo(features.WeeklyQuests.State == WeeklyQuestState.QuestInactive ? WeeklyQuestsWait : WeeklyQuests);

        public void GoToTavern() => views.NavigateTo(Tavern);

        public void GoToArena() => views.NavigateTo(Arena);

        public void GoToArenaLeaderboard() => views.NavigateTo(ArenaLeaderboard);

        public void GoToGuild() => views.NavigateTo(Guilds);

        public void GoToGuildLeaderboard() => views.NavigateTo(GuildLeaderboard);

        public void GoToArchive() => views.NavigateTo(Archive);

        public void GoToReplicator() => views.NavigateTo(Replicator);

        public void GoToAchievements()
        {
            // The view model is kept between visits, so it is sorted again before each one.
            Achievements.Sort();
            views.NavigateTo(Achievements);
        }

        public void GoToSettings() => views.NavigateTo(settings);

        public void GoToProfile() => views.NavigateTo(profile);

        /// <summary>Shows the profile of a player, also the player's own.</summary>
        public void ShowPlayer(string userId) => Players.Open(userId).Forget();

        /// <summary>The details of a minion, shared by all screens that show minions.</summary>
        public AvatarDetailedView.VM DetailsOf(IAvatar avatar)
        {
            // Equal keys get the same object. The first call also creates Armoury, which all
            // details share.
            if (!minionScreens.TryGetValue(avatar, out var details))
                minionScreens[avatar] = details = own(new AvatarDetailedView.VM(features.Avatars, avatar, features.Artefacts, Armoury, features.Currencies, views));
            return details;
        }

        /// <summary>
        /// Reached through EditSquad of the arena's copy of Raids.
        /// </summary>
        void GoToArenaSquad()
        {
            ArenaSquad.ShowMinions();
            views.NavigateTo(ArenaSquad);
        }
    }
}
