using Brindlefog.Server;
using Microsoft.AspNetCore.Http;

namespace Brindlefog.Tests;

/// <summary>
/// The whole game with the real server, a window without a display, and one clock for both that the test moves. Single responses of the
/// server can be replaced by errors.
/// </summary>
sealed class TestSession : IDisposable
{
    static readonly Localizer.LanguageData texts = LocalizationLoader.LoadOffline();

    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("brindlefog-");
    readonly SoundPlayer sounds = new("", isAudible: false);
    readonly ScriptedServer scriptedServer;
    GameServer? server;
    int takenCount;

    /// <summary>Another one after each start, because other programs may take a free port. Null while the server is stopped.</summary>
    string? address;

    string serverFolder = "server";

    public TestSession()
    {
        // The tests must not depend on the language of the system.
        var preferences = new Preferences(new DataFolder(DataFolder));
        preferences.SetText("LANGUAGE", "en");
        preferences.Save();

        foreach (var part in (string[])["config", "texts"])
            Copy(Path.Combine(AppContext.BaseDirectory, "content", part), Path.Combine(root.FullName, "content", part));
        StartServer();
        scriptedServer = Task.Run(() => ScriptedServer.Start((_, http) => Respond(http))).Result;

        // Drawing frames that nobody sees would take most of the time.
        Stage = new TestStage(320, 180) { KeepsFailures = true, DrawsFrames = false };
    }

    public ManualClock Clock { get; } = new();

    public TestStage Stage { get; }

    public InitializerUI UI { get; private set; } = null!;

    public Initializer Initializer => UI.ViewModel.Initializer;

    public Brindlefog.Game.VM Session => UI.ViewModel.Game.Session!;

    /// <summary>Requests such as "GET /time", and the status of their response; 0 for no response. A final "*" matches any rest.</summary>
    public Dictionary<string, int> ForcedStatuses { get; } = [];

    public GameServer Server => server!;

    /// <summary>Whether the server belongs to the player, so that it can restore the account.</summary>
    public bool HasOwnServer { get; set; } = true;

    /// <summary>Whether the next start is the first one on a friend's server.</summary>
    public bool IsOnFriendServer { get; set; }

    /// <summary>Where milestones are counted. Takes effect at the next start.</summary>
    public AnalyticsSettings Analytics { get; set; } = new();

    public bool IsForDevelopers { get; set; }

    /// <summary>Whether new players get the tutorial. Takes effect at the next start.</summary>
    public bool ShowTutorial { get; set; }

    /// <summary>Adds features to the game's own. Takes effect at the next start.</summary>
    public Action<Brindlefog.Game.VM> AddFeatures { get; set; } = _ => { };

    /// <summary>Where players get a new version. Takes effect at the next start.</summary>
    public string StorePage { get; set; } = "";

    /// <summary>Receives the title and the text of each reminder.</summary>
    public Action<string, string> Notify { get; set; } = (_, _) => { };

    public string DataFolder => Path.Combine(root.FullName, "player");

    public PopupUI? Popup => UI.FindDescendants<PopupUI>(onlyActive: true).LastOrDefault(popup => popup.Visibility == PopupUI.VisibilityState.Visible);

    public bool IsPlaying => UI.ViewModel.Game.Session is { IsPaused: false };

    /// <summary>The game's requests since the last call.</summary>
    public IReadOnlyList<string> TakeRequests()
    {
        var all = scriptedServer.Requests;
        var newRequests = all.Skip(takenCount).Select(request => $"{request.Method} {request.Route}").ToList();
        takenCount = all.Count;
        return newRequests;
    }

    public void Open()
    {
        UI = new InitializerUI(new GameDependencies
        {
            Server = scriptedServer.Address,
            Folder = new DataFolder(IsOnFriendServer ? Path.Combine(DataFolder, "Servers", "friend") : DataFolder),
            HomeFolder = IsOnFriendServer ? new DataFolder(DataFolder) : null,
            Addresses = TolvanConfig.At(scriptedServer.Address) with { StorePage = StorePage },
            Sound = new(sounds),
            Clock = Clock,
            Texts = texts,
            RestoreAccount = HasOwnServer ? (id, pin) => Server.Restore(id, pin) : null,
            Notify = (title, text) => Notify(title, text),
            Analytics = Analytics,
            IsForDevelopers = IsForDevelopers,
            ShowTutorial = ShowTutorial,
            AddFeatures = session => AddFeatures(session),
        });
        Stage.Show(UI);
    }

    /// <summary>Starts the game and waits until the loading screen has faded out, because it blocks clicks.</summary>
    public void Play()
    {
        Open();
        WaitUntilPlaying();
        WaitUntil(() => !UI.FindDescendants<LoadingScreenUI>(onlyActive: true).Any());
    }

    /// <summary>Kills the game and starts it again.</summary>
    public void Reopen()
    {
        UI.Destroy();
        Stage.Step();
        Open();
    }

    public void StartServer()
    {
        server = Task.Run(() => GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(root.FullName, serverFolder),
            ContentFolder = Path.Combine(root.FullName, "content"),
            Time = Clock,
        })).Result;
        address = server.Address;
    }

    public void StopServer()
    {
        address = null;
        Task.Run(async () => await server!.DisposeAsync()).Wait();
        server = null;
    }

    /// <summary>Restarts the server with another folder, as after a typo in its name.</summary>
    public void ServeFrom(string folder)
    {
        StopServer();
        serverFolder = folder;
        StartServer();
    }

    /// <summary>Restarts the server with an empty folder.</summary>
    public void LoseServerData()
    {
        StopServer();
        Directory.Delete(Path.Combine(root.FullName, serverFolder), recursive: true);
        StartServer();
    }

    public void WriteContent(string name, string text) => File.WriteAllText(Path.Combine(root.FullName, "content", name), text);

    /// <summary>Minimises the window, lets time pass and brings it back.</summary>
    public void MinimiseFor(TimeSpan span)
    {
        Stage.SendInput(new WindowMinimised());
        WaitUntil(() => Initializer.Saves.PendingSave.IsCompleted);
        Clock.Advance(span);
        Stage.SendInput(new WindowRestored());
    }

    /// <summary>Suspends the computer. The game notices only after it has woken up.</summary>
    public void SleepFor(TimeSpan span)
    {
        Clock.Advance(span);
        Stage.Step(1, span.TotalSeconds);
    }

    public void WaitUntilPlaying() => WaitUntil(() => IsPlaying);

    /// <summary>Runs frames while the server works, which takes real time.</summary>
    public void WaitUntil(Func<bool> condition)
    {
        Stage.WaitInRealTime(condition);
        Stage.Step(2);
    }

    /// <summary>Presses a button of the popup, counted from the left.</summary>
    public void Answer(int button = 0)
    {
        Stage.Wait(1);
        Stage.Click(Popup!.FindDescendants<PopupButtonUI>().ElementAt(button));
    }

    /// <summary>Presses the button with this text.</summary>
    public void Click<TScreen>(string key) where TScreen : Engine.Node
    {
        Stage.Wait(1);
        Stage.Click(UI.FindDescendants<TScreen>(onlyActive: true).Last().FindDescendants<KitButton>()
            .First(button => button.FindDescendants<Label>().Any(label => label.Text == Localizer.L(key))));
        Stage.Wait(1);
    }

    public void Dispose()
    {
        UI.Destroy();
        Stage.Dispose();
        sounds.Dispose();
        Task.Run(async () =>
        {
            await scriptedServer.DisposeAsync();
            if (server is not null)
                await server.DisposeAsync();
        }).Wait();
        // The game may still be writing a save or a cached configuration. Reading waits until its folder has finished.
        UI.ViewModel.Dependencies.Folder.Read("preferences.json");
        root.Delete(recursive: true);
    }

    async Task Respond(HttpContext http)
    {
        foreach (var (route, status) in ForcedStatuses)
        {
            var request = $"{http.Request.Method} {http.Request.Path}";
            if (request != route && !(route.EndsWith('*') && request.StartsWith(route[..^1], StringComparison.Ordinal)))
                continue;
            await (status == 0 ? ScriptedServer.NeverRespond(http) : ScriptedServer.Respond(http, "{}", status));
            return;
        }
        if (address is not { } target)
        {
            http.Abort();
            return;
        }
        try
        {
            await ScriptedServer.Forward(http, target);
        }
        catch (HttpRequestException)
        {
            http.Abort();
        }
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }
}
