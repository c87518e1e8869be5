namespace Brindlefog;

/// <summary>
/// Brings the game from nothing to where it can be played, step by step, and keeps what outlives a single run of it: the
/// way to the server, the account, the saves, the clock and the configuration. <see cref="Result"/> tells how it ended.
/// </summary>
public sealed partial class Initializer : ViewModel, ITrackerSetup
{
    /// <summary>Under this name a computer remembers the language chosen on it.</summary>
    internal const string LanguagePreference = "LANGUAGE";

    readonly GameSurroundings surroundings;
    readonly Localizer localizer;

    /// <summary>Those of the program. The server's may be older, or fewer.</summary>
    readonly Localizer.LanguageData ownTexts;

    readonly ExceptionReporter reporter;
    InitResult result;

    public Initializer(GameSurroundings surroundings)
    {
        this.surroundings = surroundings;
        var folder = surroundings.Folder;
        Preferences = new Preferences(folder);
        var key = new DeviceKey(folder);
        Account = new ProfileInformation(folder, Preferences, key);
        PrefsEncrypted.Setup(Preferences, key.SecretFor("preferences"));
        Backend = new PalomirBackend(surroundings.Server, clock: surroundings.Clock);
        GameTime = new GameTime(surroundings.Clock);
        var installation = Device.UniqueId(folder);
        // The folder may have been copied from another computer.
        var computer = Convert.ToHexStringLower(CryptoHelper.GetSHA256Hash(installation + Device.MachineName))[..8];
        Saves = new SaveGames(new SaveFiles(folder, key), Account, Backend, GameTime, computer);

        ownTexts = surroundings.Texts ?? LocalizationLoader.LoadOffline();
        localizer = new Localizer(ownTexts, "en");
        localizer.ChangeLanguage(LastLanguage);
        if (surroundings.Analytics.HasAddress)
            ConsentManager.Support(Preferences, SDKIdentifier.AttributionSDK);
        reporter = new ExceptionReporter(new BrindlefogLogger(surroundings.Server, Account, installation, () => ConfigData?.Version));
        reporter.EnableLogging();
    }

    public Preferences Preferences { get; }

    public ProfileInformation Account { get; }

    public PalomirBackend Backend { get; }

    public GameTime GameTime { get; }

    public SaveGames Saves { get; }

    /// <summary>The record of the running game.</summary>
    public SaveData? SaveData => Saves.SaveData;

    public string? UserId => Account.ID;

    /// <summary>Builds the running game from what was loaded: the last step of a start.</summary>
    public Func<Task> StartGame { get; set; } = () => Task.CompletedTask;

    /// <summary>Asks the player; where there is none, the answer is yes.</summary>
    public Func<StartupQuestion, Task<bool>> Ask { get; set; } = _ => Task.FromResult(true);

    /// <summary>Where questions come up that need a screen of their own.</summary>
    public IViews? Views { get; init; }

    public AnalyticsSettings Analytics => surroundings.Analytics;

    public string AnalyticsAppToken => TolvanConfigManager?.AttributionAppToken ?? "";

    public IReadOnlyList<long> AnalyticsAppSecret => TolvanConfigManager?.AttributionAppSecret ?? [];

    public int GameId => TolvanConfigManager?.GameId ?? 0;

    /// <summary>Services around the game; known once the server has told.</summary>
    public ITolvanConfigManager? TolvanConfigManager { get; private set; }

    public ConfigData? ConfigData { get; private set => setProperty(ref field, value); }

    /// <summary>A synchronisation has brought another configuration than the running game was built with.</summary>
    public bool HasNewConfig { get; private set; }

    public InitializationStep InitializationStep { get; private set => setProperty(ref field, value); } = InitializationStep.At(0, 1, LC.LOADINGSCREEN_LOCA_TITLE);

    public InitResult Result
    {
        get => result;
        private set
        {
            Log.Info($"Start-up: {value}");
            setProperty(ref result, value);
        }
    }

    /// <summary>Program and configuration, as players read them to the support.</summary>
    public string VersionInfo => ConfigData is null
        ? $"[GV: {GameVersion.FromApplication}]"
        : $"[GV: {GameVersion.FromApplication}] [CV: {ConfigData.Version}]";

    string? LastLanguage => FindLastLanguage(ComputerPreferences);

    /// <summary>What holds on every server. Read anew each time: another window may be playing at home.</summary>
    Preferences ComputerPreferences => surroundings.HomeFolder is { } home ? new(home) : Preferences;

    /// <summary>The language chosen on this computer; none while nobody has chosen.</summary>
    public static string? FindLastLanguage(Preferences preferences) => preferences.GetText(LanguagePreference) is { Length: > 0 } code ? code : null;

    /// <summary>Everything from the beginning, with the choice of the save.</summary>
    public void Initialize() => Run(
        new(LC.CONSENT_INIT_TITLE, InitResult.ConsentError, CheckConsent),
        new(null, InitResult.TolvanConfigLoadError, GetTolvanConfig),
        new(LC.LOADINGSCREEN_LOCA_TITLE, InitResult.LocaLoadError, UpdateLocalization),
        new(LC.LOADINGSCREEN_LOGIN_TITLE, InitResult.LoginError, Login),
        new(LC.LOADINGSCREEN_GAMESAVE_TITLE, InitResult.LoadSaveGameError, LoadGameSave),
        new(LC.LOADINGSCREEN_SYNC_TITLE, InitResult.TimeSyncError, SyncTime),
        new(LC.LOADINGSCREEN_CONFIG_TITLE, InitResult.GameConfigLoadError, UpdateConfig),
        new(LC.LOADINGSCREEN_STARTING_TITLE, InitResult.StartGameError, BuildGame)).Forget();

    /// <summary>After a long time away: everything may have changed but the game that is still here.</summary>
    public void Sync() => Run(
        new(null, InitResult.TolvanConfigLoadError, GetTolvanConfig),
        new(LC.LOADINGSCREEN_LOCA_TITLE, InitResult.LocaLoadError, UpdateLocalization),
        new(LC.LOADINGSCREEN_LOGIN_TITLE, InitResult.LoginError, Login),
        new(LC.LOADINGSCREEN_GAMESAVE_TITLE, InitResult.LoadSaveGameError, LookElsewhere),
        new(LC.LOADINGSCREEN_SYNC_TITLE, InitResult.TimeSyncError, SyncTime),
        new(LC.LOADINGSCREEN_CONFIG_TITLE, InitResult.GameConfigLoadError, UpdateConfig)).Forget();

    /// <summary>After a short time away.</summary>
    public void SyncTimeOnly() => RunTimeOnly().Forget();

    public void RememberLanguage(string code)
    {
        if (code == LastLanguage)
            return;
        var preferences = ComputerPreferences;
        preferences.SetText(LanguagePreference, code);
        preferences.Save();
    }

    protected override void onDispose()
    {
        reporter.DisableLogging();
        ServiceManager.UnRegisterAll();
    }

    async Task Run(params StartupTask[] tasks)
    {
        if (Result == InitResult.Progress)
            return;
        HasNewConfig = false;
        Result = InitResult.Progress;
        for (var i = 0; i < tasks.Length; i++)
        {
            if (tasks[i].Title is { } title)
                InitializationStep = InitializationStep.At(i, tasks.Length, title);
            var end = await Try(tasks[i]);
            // The window was closed meanwhile.
            if (IsDisposed)
                return;
            if (end != InitResult.Success)
            {
                Result = end;
                return;
            }
        }
        InitializationStep = InitializationStep.At(1, 1, LC.LOADINGSCREEN_STARTING_TITLE);
        Result = InitResult.Success;
    }

    async Task RunTimeOnly()
    {
        if (Result == InitResult.Progress)
            return;
        Result = InitResult.None;
        var end = await Try(new(null, InitResult.TimeSyncError, SyncTime));
        if (end == InitResult.Success)
            end = await Try(new(null, InitResult.LoadSaveGameError, LookElsewhere));
        // Somebody has started everything from the beginning meanwhile.
        if (IsDisposed || Result != InitResult.None)
            return;
        Result = end == InitResult.Success ? InitResult.Pass : end;
    }

    static async Task<InitResult> Try(StartupTask task)
    {
        try
        {
            return await task.Run();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Start-up, {task.Error}");
            return task.Error;
        }
    }
}
