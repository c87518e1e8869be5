using System.Diagnostics;

namespace Brindlefog.Program;

/// <summary>Brings the game onto the stage as soon as there is a server to play on.</summary>
sealed class Opening(ProgramSettings settings, GameHost host, Task<string> server, SoundManager sound) : Node
{
    /// <summary>Holds everything but the splash; there is no need to paint it while nobody can see it.</summary>
    readonly Node below = new() { PinnedTo = Anchors.Fill, IsVisible = false };

    /// <summary>Whether nobody has played here yet: then the splash tells its whole story.</summary>
    public bool IsFirst { get; init; }

    protected override void OnCreated()
    {
        this.Fill();
        Children =
        [
            below,
            new SplashController
            {
                Leaving = () => below.IsVisible = true,
                HasSuccessor = () => below.Children.Count > 0,
                IsInTheWay = () => !IsFirst && HasNews,
            },
        ];
        Open().Forget();
        EarlyWork.PrepareValley(Stage!).Forget();
    }

    /// <summary>The map is there, or something that the player has to be told or asked.</summary>
    bool HasNews => below.Children.Any(screen => screen is not InitializerUI { IsLoading: true });

    async Task Open()
    {
        while (true)
        {
            try
            {
                below.Children = [CreateGame(await server)];
                return;
            }
            catch (Trouble trouble)
            {
                Log.Error(trouble.Message);
                await WaitForPatience(trouble.Title, trouble.Text, trouble.Place);
                server = Task.Run(host.Open);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "The game can't start");
                await WaitForPatience(LC.POPUP_TITLE_ANY_ERROR, LC.POPUP_BODY_ANY_ERROR);
                server = Task.Run(host.Open);
            }
        }
    }

    InitializerUI CreateGame(string address)
    {
        var game = new InitializerUI(new GameSurroundings
        {
            Server = address,
            Folder = host.PlayerFolder,
            HomeFolder = settings.Server is null ? null : settings.ComputerFolder,
            Addresses = settings.AddressesOn(address),
            Sound = sound,
            RestoreAccount = host.RestoreAccount,
            Analytics = settings.Analytics,
            IsForDevelopers = settings.IsForDevelopers,
        });
        game.ViewModel.Playing += TellOfHome;
        return game;

        void TellOfHome()
        {
            game.ViewModel.Playing -= TellOfHome;
            Log.Info($"The home screen is there, {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after the start.");
            if (settings.EndsAtHome)
                Game.Quit();
            else
                EarlyWork.PrepareHouses(Stage!, Lifetime).Forget();
        }
    }

    /// <returns>None also while another program holds the file in which it stands: that may be what has to be said.</returns>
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

    /// <summary>There is no game yet that could say it.</summary>
    async Task WaitForPatience(string title, string body, string place = "")
    {
        new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage(FindLastLanguage());
        var answer = new TaskCompletionSource();
        var views = new Views();
        below.Children = [new FogSea(), views];
        views.Show(new PopupUI.VM(
            Localizer.L(title),
            Localizer.LocalizeFormatted(body, place),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_QUIT), () => Stage!.Quit(), ButtonSFX.SoundType.Cancel),
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_TRY_AGAIN), answer.SetResult),
            ]));
        await answer.Task;
        views.Destroy();
    }
}
