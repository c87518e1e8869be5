namespace Brindlefog;

public sealed partial class Game
{
    /// <summary>
    /// One run of the game: creates every feature with its part of the configuration and of the save, in an order in which
    /// each finds what it needs, and moves them on.
    /// </summary>
    public sealed class VM : ViewModel
    {
        const double AutoSaveInterval = 120;

        readonly Initializer initializer;
        readonly Views views;
        readonly List<Model> features = [];
        readonly Notifications notifications;
        double timeSinceLastAutoSave;

        public VM(Initializer initializer, InitializerUI.VM initializerUI, Views views)
        {
            (this.initializer, this.views) = (initializer, views);
            IsPaused = true;
            var (config, save) = (initializer.ConfigData!, initializer.SaveData!);
            var surroundings = initializerUI.Surroundings;

            Own(ModuleManager.RegisterModule(new BanningService(initializer.Backend, views)));

            var artefactGenerator = new ArtefactGenerator(config.Artefacts);
            var trapGenerator = new TrapGenerator(config.Traps, RandomGenerator.Shared);
            var avatarGenerator = new AvatarGenerator(config.Avatars, artefactGenerator);
            var squadGenerator = new SquadGenerator(avatarGenerator, new Battleground(RandomGenerator.Shared, Sounds.Play));

            Currencies = Own(new Currencies(config.Currency, getShop: () => null, views, save.Currency, OpenURL));
            Avatars = Own(new Avatars(
                save.Avatars, save.Groups, save.PublicGame, save.Artefacts, avatarGenerator, squadGenerator,
                getMaxSquadSize: () => config.SquadSize, getMaxPlacements: () => Battleground.PositionSlotCount, isArenaUnlocked: () => false));
            Raids = Own(new Raids(
                config.Raids, save.Raids, new RaidGenerator(config.Raids, squadGenerator), () => initializer.GameTime.Now));
            Artefacts = Own(new Artefacts(save.Artefacts, artefactGenerator));
            Traps = Own(new Traps(save.Traps, trapGenerator));
            Settings = Own(new Settings(config.Settings, save.Settings, surroundings.Sound, Stage.Current.Window));
            PlayerProfile = Own(new PlayerProfile(
                config.Profile, save.Profile, save.PublicProfile, save.PublicGame, initializer.Backend, initializer.Account,
                initializer.Saves));
            notifications = new Notifications([new ComeBackReminders(() => true)], surroundings.Notify, surroundings.Clock);

            save.Starts++;
            if (save.Starts == 1)
                Currencies.Reset();

            var settingsScreen = Own(new SettingsUI.VM(
                views, Settings, config.FeatureToggle, PlayerProfile.DeleteUser, initializerUI));
            views.NavigateTo(Own(new HomeUI.VM(PlayerProfile.PublicProfile, settingsScreen, surroundings.Sound, views)));
        }

        public event Action? OnPause;

        public event Action? OnResume;

        public Currencies Currencies { get; }

        public Avatars Avatars { get; }

        public Raids Raids { get; }

        public Artefacts Artefacts { get; }

        public Traps Traps { get; }

        public Settings Settings { get; }

        public PlayerProfile PlayerProfile { get; }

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

            Raids.Update((float)deltaTime);

            timeSinceLastAutoSave += deltaTime;
            if (timeSinceLastAutoSave < AutoSaveInterval)
                return;
            timeSinceLastAutoSave = 0;
            Save().Forget();
        }

        /// <summary>Saves, unless the tutorial is in the middle of something.</summary>
        public Task Save() => initializer.Saves.RequestSave();

        public Task ForceSave() => initializer.Saves.ForceSave();

        public void EnableAutoSave() => initializer.Saves.EnableAutoSave();

        /// <summary>From now on only <see cref="ForceSave"/> saves.</summary>
        public void DisableAutoSave() => initializer.Saves.DisableAutoSave();

        public override void Pause()
        {
            if (IsPaused)
                return;
            IsPaused = true;
            OnPause?.Invoke();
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
            OnResume?.Invoke();
        }

        public void SendNotifications() => notifications.Send();

        public void CancelNotifications() => notifications.Cancel();

        protected override void onDispose()
        {
            IsPaused = true;
            notifications.Dispose();
            foreach (var feature in Enumerable.Reverse(features))
                feature.Dispose();
            views.Close();
            views.Destroy();
        }

        /// <summary>Features go in the reverse order in which they came.</summary>
        T Own<T>(T feature) where T : Model
        {
            features.Add(feature);
            return feature;
        }
    }
}
