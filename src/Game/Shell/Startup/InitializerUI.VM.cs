namespace Brindlefog;

public sealed partial class InitializerUI
{
    /// <summary>
    /// Shows how the start-up goes, hands over to the game, and looks after both while the player is away.
    /// </summary>
    public sealed class VM : ViewModel
    {
        /// <summary>After a longer absence everything is asked for again, not only the time.</summary>
        static readonly TimeSpan shortAbsence = TimeSpan.FromMinutes(3);

        /// <summary>Whoever hasn't touched the game for longer may have played elsewhere.</summary>
        static readonly TimeSpan longRest = TimeSpan.FromSeconds(5);

        /// <summary>Nobody waits longer for a server that may be silent.</summary>
        static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(3);

        /// <summary>The file may be the only place for what was just played, also on a computer that is busy with something else.</summary>
        static readonly TimeSpan longestWriting = TimeSpan.FromSeconds(30);

        readonly Initializer initializer;
        readonly Game game;
        readonly Views views;
        readonly LoadingScreenUI.VM loadingScreen;
        PopupUI.VM? popup;
        DateTimeOffset leftAt;
        DateTimeOffset lastTouched;
        bool isAway;
        bool mustBeginAgain;
        bool isClosing;
        bool isOver;

        /// <param name="surroundings">What the program has decided.</param>
        /// <param name="game">Holds the running game.</param>
        /// <param name="views">Screens above it that stay when it goes.</param>
        public VM(GameSurroundings surroundings, Game game, Views views)
        {
            (this.game, this.views) = (game, views);
            Surroundings = surroundings;
            initializer = new Initializer(surroundings)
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
            initializer.Saves.LeftBehind += StandAside;
            initializer.Backend.LoggedOut += StandAside;
            loadingScreen = new LoadingScreenUI.VM(initializer);
        }

        /// <summary>The game can be played: after every start, and whenever the player is back.</summary>
        public event Action? Playing;

        public GameSurroundings Surroundings { get; }

        public Initializer Initializer => initializer;

        public string VersionInfo => initializer.VersionInfo;

        public Game Game => game;

        /// <summary>Whether what the player does is done in the game, and not on the loading screen or to what a start has to say.</summary>
        bool IsInSight => popup is null && game.Run is { IsPaused: false };

        /// <summary>Ends the running game and starts everything from the beginning, inside this program.</summary>
        public void RestartGame()
        {
            game.Run?.CloseScreens();
            if (IsInSight)
                initializer.Saves.NotePlayer();
            initializer.Saves.SaveAsItStands().Forget();
            mustBeginAgain = false;
            HidePopup();
            // Whoever starts again was asked in a popup, over a darkened screen.
            loadingScreen.ComesOutOfTheDark = true;
            game.TearDown();
            initializer.Initialize();
        }

        public void ChangeLanguage(string code)
        {
            initializer.RememberLanguage(code);
            RestartGame();
        }

        /// <summary>The account is deleted: there is nothing left to play with, and nothing to come back to.</summary>
        public void SayGoodbye()
        {
            isOver = true;
            game.Run?.Pause();
            Show(CreatePopup(LC.POPUP_TITLE_GOODBYE, LC.POPUP_BODY_GOODBYE, LC.POPUP_BUTTON_QUIT, Game.Quit));
        }

        /// <summary>Saves and ends the program, whatever the server does.</summary>
        internal void Quit() => SaveAndQuit().Forget();

        protected override void onDispose()
        {
            loadingScreen.Dispose();
            initializer.Dispose();
        }

        /// <summary>Somebody is there.</summary>
        internal void Notice(InputEvent happened)
        {
            if (happened is PointerMoved or PointerDown or KeyDown && !isAway && game.Run is { } run)
            {
                if (mustBeginAgain && !isOver && initializer.Result is InitResult.Success or InitResult.Pass)
                    RestartGame();
                else if (!run.IsPaused)
                    Welcome();
            }
            // Not before that: whoever comes back hasn't played yet.
            if (IsInSight && MayPlay(happened))
                initializer.Saves.NotePlayer();
        }

        /// <summary>The window was minimised. While the game is loading there is nothing to do but to remember when.</summary>
        internal void Leave()
        {
            isAway = true;
            leftAt = Surroundings.Clock.GetUtcNow();
            if (game.Run is not { IsPaused: false } run)
                return;
            StandStill(run, TimeSpan.Zero);
            run.SendNotifications();
        }

        /// <summary>The window is back, or the computer has slept: then nobody told us that the player was leaving.</summary>
        internal void Return(double seconds)
        {
            if (isOver)
                return;
            // Whoever has travelled meanwhile reads the time of the new place.
            TimeZoneInfo.ClearCachedData();
            if (!isAway)
            {
                var slept = TimeSpan.FromSeconds(seconds);
                leftAt = Surroundings.Clock.GetUtcNow() - slept;
                if (game.Run is { IsPaused: false } run)
                    StandStill(run, slept);
            }
            isAway = false;
            game.Run?.CancelNotifications();

            if (initializer.Result is InitResult.Success or InitResult.Pass && !initializer.HasNewConfig)
                Synchronise(Surroundings.Clock.GetUtcNow() - leftAt);
            else
                ShowResult();
        }

        /// <summary>Nobody was away, and the clock is as right as before. So nobody has to wait for a server that may be silent.</summary>
        internal void CatchUp(double seconds)
        {
            if (seconds > shortAbsence.TotalSeconds)
                Return(seconds);
            else
                game.Run?.Update(seconds);
        }

        /// <summary>Alt+Tab and the like are for the desktop.</summary>
        static bool MayPlay(InputEvent happened) => happened is PointerDown or PointerUp or PointerWheel or TextTyped
            || (happened is KeyDown key && (key.Modifiers & (KeyModifiers.Alt | KeyModifiers.System)) == 0);

        /// <summary>Nobody shall play a game that has gone on elsewhere, only to hear of it minutes later.</summary>
        void Welcome()
        {
            var (now, last) = (Surroundings.Clock.GetUtcNow(), lastTouched);
            lastTouched = now;
            if ((now - last).Duration() > longRest)
                initializer.Saves.LookElsewhere().Forget();
        }

        /// <summary>Whatever comes next, a server that is gone or new rules, goes on from this save.</summary>
        void StandStill(Game.VM run, TimeSpan since)
        {
            initializer.GameTime.Stop(since);
            initializer.Saves.SaveWhatWasPlayed().Forget();
            run.Pause();
        }

        /// <summary>
        /// The game can't go on here: it has gone on elsewhere, or the server doesn't let the player in any more. What a start says
        /// to that waits until somebody is there to hear it, and is true then.
        /// </summary>
        void StandAside()
        {
            // A start finds out by itself.
            if (game.Run is not { } run)
                return;
            mustBeginAgain = true;
            run.Pause();
        }

        void Synchronise(TimeSpan absence)
        {
            Log.Info($"The player is back after {absence:g}");
            if (absence > shortAbsence)
            {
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
            initializer.Saves.SaveAsItStands().Forget();
            game.Run?.Pause();
            // What the player did last may come to its end, and be saved, only now.
            await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(FinishSaves, views);
            Stage.Current.Quit();
        }

        async Task FinishSaves()
        {
            await Task.WhenAny(initializer.Saves.Finish(), Task.Delay(longestFarewell, Surroundings.Clock));
            await Task.WhenAny(initializer.Saves.FinishFile(), Task.Delay(longestWriting, Surroundings.Clock));
        }

        /// <summary>What happened while nobody was looking is shown when somebody is back.</summary>
        void ShowResult()
        {
            if (isAway || isOver)
                return;
            switch (initializer.Result)
            {
                case InitResult.None:
                    break;
                case InitResult.Progress:
                    views.NavigateTo(loadingScreen);
                    break;
                case InitResult.Success or InitResult.Pass when mustBeginAgain:
                    RestartGame();
                    break;
                case InitResult.Success when initializer.HasNewConfig:
                    Show(CreatePopup(LC.POPUP_TITLE_CONFIG_VERSION_ERROR, LC.POPUP_BODY_CONFIG_VERSION_ERROR, LC.POPUP_BUTTON_OK, RestartGame));
                    break;
                case InitResult.Success or InitResult.Pass when game.Run is { } run:
                    HidePopup();
                    run.Resume();
                    views.NavigateBack(loadingScreen);
                    Guard.Run(Playing, nameof(Playing));
                    break;
                case InitResult.Success or InitResult.Pass:
                    // It has ended while the server was asked about it.
                    RestartGame();
                    break;
                default:
                    Show(CreatePopup(initializer.Result));
                    break;
            }
        }

        PopupUI.VM CreatePopup(InitResult error) => error switch
        {
            InitResult.ConsentError or InitResult.GameConfigLoadError => TryAgain(LC.POPUP_TITLE_CONFIG_ERROR, LC.POPUP_BODY_CONFIG_ERROR),
            InitResult.LoginError => TryAgain(LC.POPUP_TITLE_LOGIN_ERROR, LC.POPUP_BODY_LOGIN_ERROR),
            InitResult.FacebookLoginError => TryAgain(LC.POPUP_TITLE_FACEBOOK_LOGIN_ERROR, LC.POPUP_BODY_FACEBOOK_LOGIN_ERROR),
            InitResult.GoogleLoginError => TryAgain(LC.POPUP_TITLE_GOOGLE_LOGIN_ERROR, LC.POPUP_BODY_GOOGLE_LOGIN_ERROR),
            InitResult.IosLoginError => TryAgain(LC.POPUP_TITLE_IOS_LOGIN_ERROR, LC.POPUP_BODY_IOS_LOGIN_ERROR),
            InitResult.TolvanConfigLoadError or InitResult.LocaLoadError => TryAgain(LC.POPUP_TITLE_LOCALIZATION_ERROR, LC.POPUP_BODY_LOCALIZATION_ERROR),
            InitResult.CreateUserError => TryAgain(LC.POPUP_TITLE_CREATE_USER_ERROR, LC.POPUP_BODY_CREATE_USER_ERROR),
            InitResult.LoadSaveGameError => TryAgain(LC.POPUP_TITLE_LOAD_GAMESAVE_ERROR, LC.POPUP_BODY_LOAD_GAMESAVE_ERROR),
            InitResult.TimeSyncError => TryAgain(LC.POPUP_TITLE_SYNC_ERROR, LC.POPUP_BODY_SYNC_ERROR),
            InitResult.StartGameError => TryAgain(LC.POPUP_TITLE_ANY_ERROR, LC.POPUP_BODY_ANY_ERROR),
            InitResult.Banned => CreatePopup(LC.POPUP_TITLE_BANNED, LC.POPUP_BODY_BANNED, LC.POPUP_BUTTON_QUIT, Game.Quit),
            InitResult.VersionUpdateError when Surroundings.Addresses.StorePage.Length == 0 => CreatePopup(
                LC.POPUP_TITLE_APP_VERSION_ERROR, LC.POPUP_BODY_APP_VERSION_ERROR, LC.POPUP_BUTTON_QUIT, Game.Quit),
            InitResult.VersionUpdateError => CreatePopup(
                LC.POPUP_TITLE_APP_VERSION_ERROR, LC.POPUP_BODY_APP_VERSION_ERROR, LC.POPUP_BUTTON_OK, OpenMarket),
            _ => throw new ArgumentOutOfRangeException(nameof(error), error, null),
        };

        PopupUI.VM TryAgain(string title, string body) => CreatePopup(title, body, LC.POPUP_BUTTON_TRY_AGAIN, RestartGame);

        static PopupUI.VM CreatePopup(string title, string body, string button, Action onButton) => new(
            Localizer.L(title), Localizer.L(body), [new PopupButtonUI.VM(Localizer.L(button), onButton)], sortingOrder: Layers.StartUpQuestions);

        void OpenMarket() => Desktop.OpenAddress(Surroundings.Addresses.StorePage).Forget();

        async Task<bool> Ask(StartupQuestion question)
        {
            var answer = new TaskCompletionSource<bool>();
            // Nobody is there to answer, and nothing may be decided for him.
            if (IsDisposed)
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
