using System.Diagnostics;

namespace Brindlefog.Program;

/// <summary>Shows the splash screen, and behind it the game as soon as there is a server.</summary>
sealed class StartupScreen(ProgramSettings settings, GameHost host, Task<string> serverAddress, SoundManager sound) : Node
{
    /// <summary>Everything behind the splash screen. Hidden while the splash covers it, to save drawing.</summary>
    readonly Node content = new() { PinnedTo = Anchors.Fill, IsVisible = false };

    /// <summary>Whether this is the first start on this computer. Then the splash screen isn't cut short.</summary>
    public bool IsFirstRun { get; init; }

    protected override void OnCreated()
    {
        this.Fill();
        Children =
        [
            content,
            new SplashController
            {
                NextScreenShown = () => content.IsVisible = true,
                HasNextScreen = () => content.Children.Count > 0,
                ShouldEndEarly = () => !IsFirstRun && IsContentReady,
            },
        ];
        Open().Forget();
        Preloader.PreloadValley(Stage!).Forget();
    }

    /// <summary>Whether the game has loaded, or a message waits for the player.</summary>
    bool IsContentReady => content.Children.Any(screen => screen is not InitializerUI { IsLoading: true });

    async Task Open()
    {
        while (true)
        {
            try
            {
                content.Children = [CreateGame(await serverAddress)];
                return;
            }
            catch (StartupException exception)
            {
                Log.Error(exception.Message);
                await WaitForRetry(exception.Title, exception.Text, exception.Location);
                serverAddress = Task.Run(host.Open);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "The game can't start");
                await WaitForRetry(LC.POPUP_TITLE_ANY_ERROR, LC.POPUP_BODY_ANY_ERROR);
                serverAddress = Task.Run(host.Open);
            }
        }
    }

    InitializerUI CreateGame(string address)
    {
        var game = new InitializerUI(new GameDependencies
        {
            Server = address,
            Folder = host.PlayerFolder,
            HomeFolder = settings.Server is null ? null : settings.ComputerFolder,
            Addresses = settings.GetTolvanConfig(address),
            Sound = sound,
            RestoreAccount = host.RestoreAccount,
            Analytics = settings.Analytics,
            IsForDevelopers = settings.IsForDevelopers,
        });
        game.ViewModel.BecamePlayable += OnPlayable;
        return game;

        void OnPlayable()
        {
            game.ViewModel.BecamePlayable -= OnPlayable;
            Log.Info($"The home screen is there, {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after the start.");
            if (settings.EndsAtHome)
                Game.Quit();
            else
                Preloader.PreloadScreens(Stage!, Lifetime).Forget();
        }
    }

    /// <returns>Null if it is unknown, or while another program locks the file, which may be the very problem to show.</returns>
    string? FindLastLanguage()
    {
        try
        {
            return Initializer.FindLastLanguage(new(settings.ComputerFolder));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Shows a problem until the player clicks "Try again". Sets up its own texts and screen, because there is no game yet.</summary>
    async Task WaitForRetry(string title, string body, string place = "")
    {
        new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage(FindLastLanguage());
        var retry = new TaskCompletionSource();
        var views = new Views();
        content.Children = [new FogSea(), views];
        views.Show(new PopupUI.VM(
            Localizer.L(title),
            Localizer.LocalizeFormatted(body, place),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_QUIT), () => Stage!.Quit(), ButtonSFX.SoundType.Cancel),
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_TRY_AGAIN), retry.SetResult),
            ]));
        await retry.Task;
        views.Destroy();
    }
}
