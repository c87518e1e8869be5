namespace Brindlefog;

public sealed partial class Game
{
    /// <summary>
    /// One run of the game: its features, screens and saves. When it ends, everything that its features await throws an
    /// <see cref="OperationCanceledException"/>: requests to the backend, saves, and waits of the main loop without a token of their own.
    /// Otherwise they could continue in the next run and change another account.
    /// </summary>
    public sealed class VM : ViewModel
    {
        /// <summary>Seconds.</summary>
        const double AutoSaveInterval = 120;

        readonly Initializer initializer;
        readonly Views views;
        readonly CancellationTokenSource lifetime = new();
        readonly Notifications notifications;
        CheatsViewModel? cheats;
        bool isSaveDue;
        double timeSinceLastAutoSave;

        /// <param name="initializerUI">Restarts the game when a feature asks for it.</param>
        /// <param name="views">For the screens of this run. Destroyed with it.</param>
        public VM(Initializer initializer, InitializerUI.VM initializerUI, Views views)
        {
            (this.initializer, this.views) = (initializer, views);
            IsPaused = true;
            MainLoop.Current.Lifetime = lifetime.Token;
            initializer.Saves.EnableAutoSave();
            var (config, save) = (initializer.ConfigData!, initializer.SaveData!);
            var dependencies = initializerUI.Dependencies;
            try
            {
                Features = new(config, save, new()
                {
                    Views = views,
                    Backend = initializer.Backend.WithCancellation(lifetime.Token),
                    Account = initializer.Account,
                    Preferences = initializer.Preferences,
                    SocialProviders = dependencies.SocialProviders,
                    RestartGame = initializerUI.RestartGame,
                    Saves = initializer.Saves,
                    Now = () => initializer.GameTime.Now,
                    PlaySound = Sounds.Play,
                    OpenAddress = views.OpenAddress,
                    ShowTutorial = dependencies.ShowTutorial,
                    ExternalServiceSettings = initializer.TolvanConfigManager,
                    GetShop = () => Map is { MapUnlocks.IsShopUnlocked: true } ? Map.Shop : null,
                    Save = () => SaveAfterFrame().Forget(),
                });
                OnPause += Features.GuildQuestTracker.Flush;
                notifications = new Notifications(
                    [
                        new ComeBackReminders(() => Features.Tutorial.IsComplete),
                        new ArenaReminders(Features.Arena, Features.MapUnlocks),
                        new AdFreeReminders(Features.Ads),
                        new EventRaidReminders(Features.Raids, Features.MapUnlocks),
                        new DungeonReminders(Features.Dungeon, Features.MapUnlocks),
                        new QuestReminders(Features.DailyQuests, Features.WeeklyQuests, Features.DailySpins, Features.MapUnlocks),
                        new TavernReminders(Features.Tavern, Features.MapUnlocks),
                        new GuildQuestReminders(Features.Guilds),
                    ],
                    dependencies.Notify, dependencies.Clock);
                dependencies.AddFeatures(this);

                save.Starts++;
                if (save.Starts == 1)
                {
                    Features.GiveStartingItems();
                    // Saves the random name, so that a player who interrupts the first lesson keeps it.
                    initializer.Saves.RecordActivity();
                }
                initializer.Saves.SaveIfNeeded().Forget();

                if (ConsentManager.IsSupportedInBuild())
                    Features.Own(new Tracking(initializer, Features));
                Connection = Features.Own(new ConnectionCheck(views, new(dependencies.Server)));

                Settings = Features.Own(new Settings(config.Settings, save.Settings, dependencies.Sound, Stage.Current.Window));
                Features.Ads.ApplyVolumeOf(Settings);
                var profile = Features.Own(new PlayerProfileUI.VM(
                    Features.PlayerProfile, Features.SocialAccounts, Features.RequestSave, initializerUI.RestartGame, views));
                var settingsScreen = Features.Own(new SettingsUI.VM(
                    views, Settings, config.FeatureToggle, Features.PlayerProfile.DeleteUser, initializerUI)
                {
                    Profile = profile,
                    Coupons = Features.Own(new CouponWindow.VM(
                        Features.Coupons.Module, new(initializer.TolvanConfigManager, () => initializer.Account.ID, views.OpenAddress), views)),
                });
                Map = Features.Own(new MapUI.VM(Features, settingsScreen, profile, dependencies.Sound, views));
                views.NavigateTo(Map);
                if (dependencies.ShowTutorial)
                {
                    Features.Own(new TutorialUI.VM(new(Features, Map, views), views));
                    Features.Tutorial.Run();
                }
            }
            catch
            {
                Dispose();
                throw;
            }
        }

        public event Action? OnPause;

        public event Action? OnResume;

        public Features Features { get; }

        public Settings Settings { get; }

        /// <summary>For actions that need the server.</summary>
        public ConnectionCheck Connection { get; }

        /// <summary>The home screen, from which all others are opened.</summary>
        public MapUI.VM Map { get; }

        /// <summary>True until the first <see cref="Resume"/>, and while the player is away.</summary>
        public bool IsPaused
        {
            get => views.IsPaused;
            private set => views.IsPaused = value;
        }

        /// <summary>Updates the features, by one frame or by a whole absence.</summary>
        public void Update(double deltaTime)
        {
            if (IsPaused)
                return;

            Features.Update(deltaTime);
            timeSinceLastAutoSave += deltaTime;
            if (timeSinceLastAutoSave < AutoSaveInterval && !initializer.Saves.IsTimeToSave)
                return;
            timeSinceLastAutoSave = 0;
            initializer.Saves.Sync().Forget();
        }

        /// <summary>Saves, unless the tutorial is in the middle of something. A save that has begun continues after this run.</summary>
        public Task Save() => initializer.Saves.RequestSave().WaitAsync(lifetime.Token);

        /// <summary>Saves even while auto-save is disabled. A save that has begun continues after this run.</summary>
        public Task ForceSave() => initializer.Saves.ForceSave().WaitAsync(lifetime.Token);

        public void EnableAutoSave() => initializer.Saves.EnableAutoSave();

        /// <summary>Only <see cref="ForceSave"/> saves from now on.</summary>
        public void DisableAutoSave() => initializer.Saves.DisableAutoSave();

        public override void Pause()
        {
            if (IsPaused)
                return;
            IsPaused = true;
            SafeInvoker.Run(OnPause, nameof(OnPause));
        }

        /// <summary>Continues, and simulates the time that has passed meanwhile in one step.</summary>
        public override void Resume()
        {
            if (!IsPaused)
                return;
            IsPaused = false;
            var absence = initializer.GameTime.TimeSinceLastSeen;
            initializer.GameTime.Start();
            Update(absence.TotalSeconds);
            SafeInvoker.Run(OnResume, nameof(OnResume));
        }

        /// <summary>Only for developers.</summary>
        public void OpenCheatView()
        {
            cheats ??= Features.Own(new CheatsViewModel(Features, initializer.GameTime, Update, views));
            views.NavigateTo(cheats);
        }

        public void SendNotifications() => notifications.Send(initializer.GameTime.TimeSinceLastSeen);

        public void CancelNotifications() => notifications.Cancel();

        /// <summary>Call this before the last save of a run, so that the screens finish what they have begun.</summary>
        public void CloseScreens() => views.Close();

        /// <summary>
        /// Waits for the end of the frame, because features give a reward and record it as claimed in separate steps. Both must be in the
        /// same save, otherwise the player could get the reward twice.
        /// </summary>
        async Task SaveAfterFrame()
        {
            if (isSaveDue)
                return;
            isSaveDue = true;
            await MainLoop.Current.EndOfFrame(lifetime.Token);
            isSaveDue = false;
            await Save();
        }

        protected override void onDispose()
        {
            IsPaused = true;
            CloseScreens();
            MainLoop.Current.Lifetime = CancellationToken.None;
            SafeInvoker.Run(lifetime.Cancel, "Cancelling what the game was waiting for");
            Features?.Dispose();
            notifications?.Dispose();
            views.Destroy();
        }
    }
}
