namespace Brindlefog;

public sealed partial class Game
{
    /// <summary>
    /// One run of the game: creates every feature with its part of the configuration and of the save, in an order in which
    /// each finds what it needs, and moves them on. A feature that fails costs the player what it does, and nothing else.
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
        readonly List<Action> endings = [];
        readonly List<FeatureStep> steps = [];
        readonly List<Func<bool>> preparations = [];
        readonly Notifications notifications;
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
            try
            {
                var (config, save) = (initializer.ConfigData!, initializer.SaveData!);
                var surroundings = initializerUI.Surroundings;
                var backend = initializer.Backend.Until(lifetime.Token);

                Own(ModuleManager.RegisterModule(new BanningService(backend, views)));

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
                    config.Profile, save.Profile, save.PublicProfile, save.PublicGame, backend, initializer.Account, initializer.Saves));
                notifications = new Notifications([new ComeBackReminders(() => true)], surroundings.Notify, surroundings.Clock);
                endings.Add(notifications.Dispose);

                // In an order of their own: who comes later sees what the others have just done.
                Step(nameof(Raids), seconds => Raids.Update((float)seconds));
                surroundings.AddFeatures(this);

                save.Starts++;
                if (save.Starts == 1)
                    Currencies.Reset();

                var settingsScreen = Own(new SettingsUI.VM(
                    views, Settings, config.FeatureToggle, PlayerProfile.DeleteUser, initializerUI));
                views.NavigateTo(Own(new HomeUI.VM(PlayerProfile.PublicProfile, settingsScreen, surroundings.Sound, views)));
            }
            catch
            {
                Dispose();
                throw;
            }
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

        /// <summary>Whether every feature is ready to be played with; some ask others first.</summary>
        public bool Initialized => preparations.TrueForAll(isReady => isReady());

        /// <summary>From the beginning until the first <see cref="Resume"/>, and while the player is away.</summary>
        public bool IsPaused
        {
            get => views.IsPaused;
            private set => views.IsPaused = value;
        }

        /// <summary>Features go with the run, in the reverse order in which they came.</summary>
        public T Own<T>(T feature) where T : Model
        {
            endings.Add(feature.Dispose);
            return feature;
        }

        /// <summary>Has a feature moved on in every frame, and once by a whole absence.</summary>
        public void Step(string name, Action<double> update) => steps.Add(new(name, update));

        /// <summary>The game doesn't begin before this is true.</summary>
        public void WaitFor(Func<bool> isReady) => preparations.Add(isReady);

        /// <summary>Moves everything on that goes on by itself, by one frame or by a whole absence.</summary>
        public void Update(double deltaTime)
        {
            if (IsPaused)
                return;

            foreach (var step in steps)
                step.Run(deltaTime);

            timeSinceLastAutoSave += deltaTime;
            if (timeSinceLastAutoSave < AutoSaveInterval)
                return;
            timeSinceLastAutoSave = 0;
            Save().Forget();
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

        public void SendNotifications() => notifications.Send();

        public void CancelNotifications() => notifications.Cancel();

        /// <summary>The first half of the end: the screens put in order what they have begun, while there is still time to save it.</summary>
        public void CloseScreens() => views.Close();

        protected override void onDispose()
        {
            IsPaused = true;
            CloseScreens();
            MainLoop.Current.Lifetime = CancellationToken.None;
            Guard.Run(lifetime.Cancel, "What the game was waiting for");
            foreach (var end in Enumerable.Reverse(endings))
                Guard.Run(end, "The end of the game");
            views.Destroy();
        }
    }
}
