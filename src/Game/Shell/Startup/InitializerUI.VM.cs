namespace Brindlefog;

public sealed partial class InitializerUI
{
    /// <summary>Shows the start-up, starts the game, and handles the player's absences.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>After a longer absence everything is synchronised, not only the time.</summary>
        static readonly TimeSpan shortAbsence = TimeSpan.FromMinutes(3);

        /// <summary>A player who hasn't touched the game for longer may have played elsewhere.</summary>
        static readonly TimeSpan longPause = TimeSpan.FromSeconds(5);

        /// <summary>Quitting waits at most this long for a silent server.</summary>
        static readonly TimeSpan serverTimeout = TimeSpan.FromSeconds(3);

        /// <summary>Quitting waits at most this long for the file, which may be the only copy. The computer may be busy.</summary>
        static readonly TimeSpan fileTimeout = TimeSpan.FromSeconds(30);

        readonly Initializer initializer;
        readonly Game game;
        readonly Views views;
        readonly LoadingScreenUI.VM loadingScreen;
        PopupUI.VM? popup;
        DateTimeOffset awaySince;
        DateTimeOffset lastInput;
        bool isAway;
        bool mustRestart;
        bool isClosing;
        bool isAccountDeleted;

        /// <param name="views">For screens that stay when the running game ends.</param>
        public VM(GameDependencies dependencies, Game game, Views views)
        {
            (this.game, this.views) = (game, views);
            Dependencies = dependencies;
            initializer = new Initializer(dependencies)
            {
                StartGame = StartGame,
                Ask = Ask,
                Views = views,
            };
            initializer.PropertyChanged += (_, change) =>
            {
                if (change.PropertyName == nameof(Initializer.Result))
                    ShowResult();
            };
            initializer.Saves.Superseded += PauseUntilRestart;
            initializer.Backend.LoggedOut += PauseUntilRestart;
            loadingScreen = new LoadingScreenUI.VM(initializer);
        }

        /// <summary>Raised when the game can be played: after every start, and whenever the player is back.</summary>
        public event Action? BecamePlayable;

        public GameDependencies Dependencies { get; }

        public Initializer Initializer => initializer;

        public string VersionInfo => initializer.VersionInfo;

        public Game Game => game;

        /// <summary>Whether input goes to the game, and not to the loading screen or a message of the start-up.</summary>
        bool IsGameVisible => popup is null && game.Session is { IsPaused: false };

        /// <summary>Ends the running game and repeats the whole start-up, without ending the program.</summary>
        public void RestartGame()
        {
            game.Session?.CloseScreens();
            // A restart from within the game, for example in another language, counts as playing.
            if (IsGameVisible)
                initializer.Saves.RecordActivity();
            initializer.Saves.SaveAtEndOfRun().Forget();
            mustRestart = false;
            HidePopup();
            // The player was asked in a popup, which has darkened the screen.
            loadingScreen.FadesIn = true;
            game.TearDown();
            initializer.Initialize();
        }

        public void ChangeLanguage(string code)
        {
            initializer.RememberLanguage(code);
            RestartGame();
        }

        /// <summary>The account was deleted, so the player can only quit.</summary>
        public void ShowAccountDeleted()
        {
            isAccountDeleted = true;
            game.Session?.Pause();
            Show(CreatePopup(LC.POPUP_TITLE_GOODBYE, LC.POPUP_BODY_GOODBYE, LC.POPUP_BUTTON_QUIT, Game.Quit));
        }

        /// <summary>Saves and ends the program, even if the server doesn't answer.</summary>
        internal void Quit() => SaveAndQuit().Forget();

        protected override void onDispose()
        {
            loadingScreen.Dispose();
            initializer.Dispose();
        }

        /// <summary>Called for all input, to notice that the player is there.</summary>
        internal void HandleInput(InputEvent inputEvent)
        {
            if (inputEvent is PointerMoved or PointerDown or KeyDown && !isAway && game.Session is { } session)
            {
                if (mustRestart && !isAccountDeleted && initializer.Result is InitResult.Success or InitResult.Pass)
                    RestartGame();
                else if (!session.IsPaused)
                    CheckAfterPause();
            }
            // After the check above, because a returning player hasn't played yet.
            if (IsGameVisible && CanBeMeantForGame(inputEvent))
                initializer.Saves.RecordActivity();
        }

        /// <summary>Called when the window is minimised, even if the game is still paused because of an earlier absence.</summary>
        internal void OnMinimised()
        {
            isAway = true;
            awaySince = Dependencies.Clock.GetUtcNow();
            if (game.Session is not { } session || mustRestart || isAccountDeleted || initializer.Result == InitResult.Banned)
                return;
            if (!session.IsPaused)
                PauseAndSave(session, absence: TimeSpan.Zero);
            session.SendNotifications();
        }

        /// <summary>Called when the window is back. Also when the computer wakes up, then without <see cref="OnMinimised"/> before.</summary>
        /// <param name="seconds">Length of the gap in the main loop. Negative if the clock was set back.</param>
        internal void OnResumed(double seconds)
        {
            if (isAccountDeleted)
                return;
            // The player may have travelled to another time zone meanwhile.
            TimeZoneInfo.ClearCachedData();
            if (!isAway)
            {
                var slept = TimeSpan.FromSeconds(seconds);
                awaySince = Dependencies.Clock.GetUtcNow() - slept;
                if (game.Session is { IsPaused: false } session)
                    PauseAndSave(session, slept);
            }
            isAway = false;
            game.Session?.CancelNotifications();

            if (initializer.Result is InitResult.Success or InitResult.Pass && !initializer.HasNewConfig)
                Synchronise(Dependencies.Clock.GetUtcNow() - awaySince);
            else
                ShowResult();
        }

        /// <summary>Called after the main loop was blocked. The clock is still right, so the player needn't wait for the server.</summary>
        internal void OnStalled(double seconds)
        {
            if (seconds > shortAbsence.TotalSeconds)
                OnResumed(seconds);
            else
                game.Session?.Update(seconds);
        }

        /// <summary>Whether the input can be meant for the game. Alt+Tab and the like are for the desktop.</summary>
        static bool CanBeMeantForGame(InputEvent inputEvent) => inputEvent is PointerDown or PointerUp or PointerWheel or TextTyped
            || (inputEvent is KeyDown key && (key.Modifiers & (KeyModifiers.Alt | KeyModifiers.System)) == 0);

        /// <summary>After a pause, checks whether the game was continued elsewhere, so that the player learns it at once.</summary>
        void CheckAfterPause()
        {
            var (now, previousInput) = (Dependencies.Clock.GetUtcNow(), lastInput);
            lastInput = now;
            if ((now - previousInput).Duration() > longPause)
                initializer.Saves.CheckOtherComputers().Forget();
        }

        /// <summary>Saves as well, because a restart continues from this save, for example with a new configuration.</summary>
        /// <param name="absence">How long the player has already been away.</param>
        void PauseAndSave(Game.VM session, TimeSpan absence)
        {
            initializer.GameTime.Stop(absence);
            initializer.Saves.SaveIfNeeded().Forget();
            session.Pause();
        }

        /// <summary>
        /// Called when the game can't continue here, because it was continued elsewhere or the server refuses the login. It only pauses,
        /// and restarts when the player is there, so that the start-up's message is up to date when it is read.
        /// </summary>
        void PauseUntilRestart()
        {
            // The start-up is still running, and notices it by itself.
            if (game.Session is not { } session)
                return;
            mustRestart = true;
            session.Pause();
        }

        void Synchronise(TimeSpan absence)
        {
            Log.Info($"The player is back after {absence:g}");
            if (absence > shortAbsence)
            {
                loadingScreen.FadesIn = false;
                initializer.Sync();
                return;
            }
            initializer.SyncTimeOnly();
        }

        Task StartGame() => game.Setup(initializer, this);

        async Task SaveAndQuit()
        {
            if (isClosing)
                return;
            isClosing = true;
            initializer.Saves.SaveAtEndOfRun().Forget();
            game.Session?.Pause();
            // The player's last action may only finish now, and has to be saved.
            await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(FinishSaves, views);
            Stage.Current.Quit();
        }

        async Task FinishSaves()
        {
            await Task.WhenAny(initializer.Saves.WaitForSaves(), Task.Delay(serverTimeout, Dependencies.Clock));
            await Task.WhenAny(initializer.Saves.WaitForFile(), Task.Delay(fileTimeout, Dependencies.Clock));
        }

        /// <summary>Does nothing while the player is away. <see cref="OnResumed"/> calls it again.</summary>
        void ShowResult()
        {
            if (isAway || isAccountDeleted)
                return;
            switch (initializer.Result)
            {
                case InitResult.None:
                    break;
                case InitResult.Progress:
                    // When the player is back, it may still be open below a message.
                    if (!views.IsOnStack(loadingScreen))
                        views.NavigateTo(loadingScreen);
                    break;
                case InitResult.Success or InitResult.Pass when mustRestart:
                    RestartGame();
                    break;
                case InitResult.Success when initializer.HasNewConfig:
                    Show(CreatePopup(LC.POPUP_TITLE_CONFIG_VERSION_ERROR, LC.POPUP_BODY_CONFIG_VERSION_ERROR, LC.POPUP_BUTTON_OK, RestartGame));
                    break;
                case InitResult.Success or InitResult.Pass when game.Session is { } session:
                    HidePopup();
                    session.Resume();
                    views.NavigateBack(loadingScreen);
                    SafeInvoker.Run(BecamePlayable, nameof(BecamePlayable));
                    break;
                case InitResult.Success or InitResult.Pass:
                    // RestartGame was called during this run. It ended the game, but couldn't begin another start-up.
                    RestartGame();
                    break;
                default:
                    Show(CreatePopup(initializer.Result));
                    break;
            }
        }

        PopupUI.VM CreatePopup(InitResult error) => error switch
        {
            InitResult.ConsentError or InitResult.GameConfigLoadError => CreateRetryPopup(LC.POPUP_TITLE_CONFIG_ERROR, LC.POPUP_BODY_CONFIG_ERROR),
            InitResult.LoginError => CreateRetryPopup(LC.POPUP_TITLE_LOGIN_ERROR, LC.POPUP_BODY_LOGIN_ERROR),
            InitResult.FacebookLoginError => CreateRetryPopup(LC.POPUP_TITLE_FACEBOOK_LOGIN_ERROR, LC.POPUP_BODY_FACEBOOK_LOGIN_ERROR),
            InitResult.GoogleLoginError => CreateRetryPopup(LC.POPUP_TITLE_GOOGLE_LOGIN_ERROR, LC.POPUP_BODY_GOOGLE_LOGIN_ERROR),
            InitResult.IosLoginError => CreateRetryPopup(LC.POPUP_TITLE_IOS_LOGIN_ERROR, LC.POPUP_BODY_IOS_LOGIN_ERROR),
            InitResult.TolvanConfigLoadError or InitResult.LocaLoadError => CreateRetryPopup(LC.POPUP_TITLE_LOCALIZATION_ERROR, LC.POPUP_BODY_LOCALIZATION_ERROR),
            InitResult.CreateUserError => CreateRetryPopup(LC.POPUP_TITLE_CREATE_USER_ERROR, LC.POPUP_BODY_CREATE_USER_ERROR),
            InitResult.LoadSaveGameError => CreateRetryPopup(LC.POPUP_TITLE_LOAD_GAMESAVE_ERROR, LC.POPUP_BODY_LOAD_GAMESAVE_ERROR),
            InitResult.TimeSyncError => CreateRetryPopup(LC.POPUP_TITLE_SYNC_ERROR, LC.POPUP_BODY_SYNC_ERROR),
            InitResult.StartGameError => CreateRetryPopup(LC.POPUP_TITLE_ANY_ERROR, LC.POPUP_BODY_ANY_ERROR),
            InitResult.Banned => CreatePopup(LC.POPUP_TITLE_BANNED, LC.POPUP_BODY_BANNED, LC.POPUP_BUTTON_QUIT, Game.Quit),
            InitResult.VersionUpdateError when Dependencies.Addresses.StorePage.Length == 0 => CreatePopup(
                LC.POPUP_TITLE_APP_VERSION_ERROR, LC.POPUP_BODY_APP_VERSION_ERROR, LC.POPUP_BUTTON_QUIT, Game.Quit),
            InitResult.VersionUpdateError => CreatePopup(
                LC.POPUP_TITLE_APP_VERSION_ERROR, LC.POPUP_BODY_APP_VERSION_ERROR, LC.POPUP_BUTTON_OK, OpenStorePage),
            InitResult.ServerVersionError => CreateRetryPopup(LC.POPUP_TITLE_CONFIG_ERROR, LC.POPUP_BODY_SERVER_VERSION_ERROR),
            _ => throw new ArgumentOutOfRangeException(nameof(error), error, null),
        };

        PopupUI.VM CreateRetryPopup(string title, string body) => CreatePopup(title, body, LC.POPUP_BUTTON_TRY_AGAIN, RestartGame);

        static PopupUI.VM CreatePopup(string title, string body, string button, Action onButton) => new(
            Localizer.L(title), Localizer.L(body), [new PopupButtonUI.VM(Localizer.L(button), onButton)], sortingOrder: Layers.StartUpQuestions);

        void OpenStorePage() => views.OpenAddress(Dependencies.Addresses.StorePage);

        async Task<bool> Ask(StartupQuestion question)
        {
            var answer = new TaskCompletionSource<bool>();
            // The window is closed, and nothing may be decided without the player. Or the account is deleted, and nothing is left to decide.
            if (IsDisposed || isAccountDeleted)
                return await answer.Task;
            var buttons = new List<PopupButtonUI.VM> { new(Localizer.L(question.Yes), () => answer.TrySetResult(true)) };
            if (question.No is { } no)
                buttons.Insert(0, new(Localizer.L(no), no == LC.POPUP_BUTTON_QUIT ? Game.Quit : () => answer.TrySetResult(false)));
            Show(new PopupUI.VM(Localizer.L(question.Title), question.Text, buttons, sortingOrder: Layers.StartUpQuestions));
            var isYes = await answer.Task;
            HidePopup();
            return isYes;
        }

        void Show(PopupUI.VM next)
        {
            HidePopup();
            views.Show(popup = next);
        }

        void HidePopup()
        {
            if (popup is null)
                return;
            views.Hide(popup);
            popup.Dispose();
            popup = null;
        }
    }
}
