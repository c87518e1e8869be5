namespace Brindlefog;

public sealed partial class Game
{
    /// <summary>
    /// One run of the game: its features, its screens and its saves.
    /// <para>
    /// What a feature waits for ends with its run, by an <see cref="OperationCanceledException"/>: an answer of the backend
    /// that it got from here, a save, and every wait of the main loop that names no end of its own. So nothing happens to
    /// the next account that was meant for this one.
    /// </para>
    /// </summary>
    public sealed class VM : ViewModel
    {
        const double AutoSaveInterval = 120;

        readonly Initializer initializer;
        readonly Views views;
        readonly CancellationTokenSource lifetime = new();
        readonly Notifications notifications;
        CheatsViewModel? cheats;
        bool isSaveDue;
        double timeSinceLastAutoSave;

        /// <param name="initializer">Has loaded everything.</param>
        /// <param name="initializerUI">Starts the game again when a feature asks for it.</param>
        /// <param name="views">For the screens of this run, with which they go.</param>
        public VM(Initializer initializer, InitializerUI.VM initializerUI, Views views)
        {
            (this.initializer, this.views) = (initializer, views);
            IsPaused = true;
            MainLoop.Current.Lifetime = lifetime.Token;
            initializer.Saves.EnableAutoSave();
            var (config, save) = (initializer.ConfigData!, initializer.SaveData!);
            var surroundings = initializerUI.Surroundings;
            try
            {
                Features = new(config, save, new()
                {
                    Views = views,
                    Backend = initializer.Backend.Until(lifetime.Token),
                    Account = initializer.Account,
                    Preferences = initializer.Preferences,
                    SocialProviders = surroundings.SocialProviders,
                    RestartGame = initializerUI.RestartGame,
                    Saves = initializer.Saves,
                    Now = () => initializer.GameTime.Now,
                    PlaySound = Sounds.Play,
                    OpenAddress = views.OpenAddress,
                    ShowTutorial = surroundings.ShowTutorial,
                    Identifiers = initializer.TolvanConfigManager,
                    GetShop = () => Map is { MapUnlocks.IsShopUnlocked: true } ? Map.Shop : null,
                    Save = () => SaveAfterFrame().Forget(),
                });
                OnPause += Features.GuildQuestTracker.Flush;
                notifications = new Notifications(
                    [
                        new ComeBackReminders(() => Features.Tutorial.IsComplete),
                        new ArenaReminders(Features.Arena, Features.MapUnlocks),
                        new QuietReminders(Features.Ads),
                        new EventRaidReminders(Features.Raids, Features.MapUnlocks),
                        new DungeonReminders(Features.Dungeon, Features.MapUnlocks),
                        new QuestReminders(Features.DailyQuests, Features.WeeklyQuests, Features.DailySpins, Features.MapUnlocks),
                        new TavernReminders(Features.Tavern, Features.MapUnlocks),
                        new GuildQuestReminders(Features.Guilds),
                    ],
                    surroundings.Notify, surroundings.Clock);
                surroundings.AddFeatures(this);

                save.Starts++;
                if (save.Starts == 1)
                {
                    Features.Begin();
                    // Who breaks off the first lesson comes back under the same name.
                    initializer.Saves.NotePlayer();
                }
                initializer.Saves.SaveWhatWasPlayed().Forget();

                if (ConsentManager.IsSupportedInBuild())
                    Features.Own(new Tracking(initializer, Features));
                Connection = Features.Own(new ConnectionCheck(views, new(surroundings.Server)));

                Settings = Features.Own(new Settings(config.Settings, save.Settings, surroundings.Sound, Stage.Current.Window));
                Features.Ads.Follow(Settings);
                var profile = Features.Own(new PlayerProfileUI.VM(
                    Features.PlayerProfile, Features.SocialAccounts, Features.RequestSave, initializerUI.RestartGame, views));
                var settingsScreen = Features.Own(new SettingsUI.VM(
                    views, Settings, config.FeatureToggle, Features.PlayerProfile.DeleteUser, initializerUI)
                {
                    Profile = profile,
                    Coupons = Features.Own(new CouponWindow.VM(
                        Features.Coupons.Module, new(initializer.TolvanConfigManager, () => initializer.Account.ID, views.OpenAddress), views)),
                });
                Map = Features.Own(new MapUI.VM(Features, settingsScreen, profile, surroundings.Sound, views));
                views.NavigateTo(Map);
                if (surroundings.ShowTutorial)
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

        /// <summary>For what can't be done without the server.</summary>
        public ConnectionCheck Connection { get; }

        /// <summary>Home, and the way to every other screen.</summary>
        public MapUI.VM Map { get; }

        /// <summary>From the beginning until the first <see cref="Resume"/>, and while the player is away.</summary>
        public bool IsPaused
        {
            get => views.IsPaused;
            private set => views.IsPaused = value;
        }

        /// <summary>Moves everything on that goes on by itself, by one frame or by a whole absence.</summary>
        public void Update(double deltaTime)
        {
            if (IsPaused)
                return;

            Features.Update(deltaTime);
            timeSinceLastAutoSave += deltaTime;
            if (timeSinceLastAutoSave < AutoSaveInterval && !initializer.Saves.IsTimeToSave)
                return;
            timeSinceLastAutoSave = 0;
            initializer.Saves.KeepUp().Forget();
        }

        /// <summary>Saves, unless the tutorial is in the middle of something. A save that has begun goes on after this run.</summary>
        public Task Save() => initializer.Saves.RequestSave().WaitAsync(lifetime.Token);

        /// <inheritdoc cref="Save"/>
        public Task ForceSave() => initializer.Saves.ForceSave().WaitAsync(lifetime.Token);

        public void EnableAutoSave() => initializer.Saves.EnableAutoSave();

        /// <summary>From now on only <see cref="ForceSave"/> saves.</summary>
        public void DisableAutoSave() => initializer.Saves.DisableAutoSave();

        public override void Pause()
        {
            if (IsPaused)
                return;
            IsPaused = true;
            Guard.Run(OnPause, nameof(OnPause));
        }

        /// <summary>Goes on, and makes up for the time that has passed meanwhile in one step.</summary>
        public override void Resume()
        {
            if (!IsPaused)
                return;
            IsPaused = false;
            var away = initializer.GameTime.TimeSinceLastSeen;
            initializer.GameTime.GoOn();
            Update(away.TotalSeconds);
            Guard.Run(OnResume, nameof(OnResume));
        }

        /// <summary>Only for developers.</summary>
        public void OpenCheatView()
        {
            cheats ??= Features.Own(new CheatsViewModel(Features, initializer.GameTime, Update, views));
            views.NavigateTo(cheats);
        }

        public void SendNotifications() => notifications.Send();

        public void CancelNotifications() => notifications.Cancel();

        /// <summary>The first half of the end: the screens put in order what they have begun, while there is still time to save it.</summary>
        public void CloseScreens() => views.Close();

        /// <summary>
        /// A feature that hands something out also notes that it has done so, before or after. Both are in the same save, so
        /// that nobody gets it twice.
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
            Guard.Run(lifetime.Cancel, "What the game was waiting for");
            Features?.Dispose();
            notifications?.Dispose();
            views.Destroy();
        }
    }
}
