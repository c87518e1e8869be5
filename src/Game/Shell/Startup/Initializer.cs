namespace Brindlefog;

/// <summary>
/// Starts the game step by step, and keeps everything that outlives a single run: the connection to the server, the account, the saves,
/// the clock and the configuration. <see cref="Result"/> tells how it ended.
/// </summary>
public sealed partial class Initializer : ViewModel, ITrackerSetup
{
    /// <summary>Stores the language that was chosen on this computer.</summary>
    internal const string LanguagePreference = "LANGUAGE";

    readonly GameDependencies dependencies;
    readonly Localizer localizer;

    /// <summary>Shipped with the program. The server's texts may be older or incomplete.</summary>
    readonly Localizer.LanguageData ownTexts;

    readonly ExceptionReporter reporter;
    InitResult result;

    public Initializer(GameDependencies dependencies)
    {
        this.dependencies = dependencies;
        var folder = dependencies.Folder;
        Preferences = new Preferences(folder);
        var key = new DeviceKey(folder);
        Account = new ProfileInformation(folder, Preferences, key);
        PrefsEncrypted.Setup(Preferences, key.SecretFor("preferences"));
        Backend = new PalomirBackend(dependencies.Server, clock: dependencies.Clock);
        GameTime = new GameTime(dependencies.Clock);
        var installationId = Device.UniqueId(folder);
        // Includes the machine's name, because the folder may have been copied from another computer.
        var computerId = Convert.ToHexStringLower(CryptoHelper.GetSHA256Hash(installationId + Device.MachineName))[..8];
        Saves = new SaveGames(new SaveFiles(folder, key), Account, Backend, GameTime, computerId);

        ownTexts = dependencies.Texts ?? LocalizationLoader.LoadOffline();
        localizer = new Localizer(ownTexts, "en");
        localizer.ChangeLanguage(LastLanguage);
        if (dependencies.Analytics.HasAddress)
            ConsentManager.RequireConsent(Preferences, SDKIdentifier.AttributionSDK);
        reporter = new ExceptionReporter(new BrindlefogLogger(dependencies.Server, Account, installationId, () => ConfigData?.Version));
        reporter.EnableLogging();
    }

    public Preferences Preferences { get; }

    public ProfileInformation Account { get; }

    public PalomirBackend Backend { get; }

    public GameTime GameTime { get; }

    public SaveGames Saves { get; }

    /// <summary>The save that the running game changes.</summary>
    public SaveData? SaveData => Saves.SaveData;

    public string? UserId => Account.ID;

    /// <summary>Creates the game from what was loaded. This is the last step of the start-up.</summary>
    public Func<Task> StartGame { get; set; } = () => Task.CompletedTask;

    /// <summary>Asks the player. By default, every answer is yes.</summary>
    public Func<StartupQuestion, Task<bool>> Ask { get; set; } = _ => Task.FromResult(true);

    /// <summary>Shows questions that need a screen of their own.</summary>
    public IViews? Views { get; init; }

    public AnalyticsSettings Analytics => dependencies.Analytics;

    public string AnalyticsAppToken => TolvanConfigManager?.AttributionAppToken ?? "";

    public IReadOnlyList<long> AnalyticsAppSecret => TolvanConfigManager?.AttributionAppSecret ?? [];

    public int GameId => TolvanConfigManager?.GameId ?? 0;

    /// <summary>Settings of external services. Null until the server has sent them.</summary>
    public ITolvanConfigManager? TolvanConfigManager { get; private set; }

    public ConfigData? ConfigData { get; private set => setProperty(ref field, value); }

    /// <summary>Whether a synchronisation has loaded another configuration than the one of the running game.</summary>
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

    /// <summary>Versions of the program and the configuration, for support requests.</summary>
    public string VersionInfo => ConfigData is null
        ? $"[GV: {GameVersion.FromApplication}]"
        : $"[GV: {GameVersion.FromApplication}] [CV: {ConfigData.Version}]";

    string? LastLanguage => FindLastLanguage(ComputerPreferences);

    /// <summary>Preferences for all servers. They are read again each time, because another window may be playing on the player's own server.</summary>
    Preferences ComputerPreferences => dependencies.HomeFolder is { } home ? new(home) : Preferences;

    /// <summary>The language chosen on this computer, or null.</summary>
    public static string? FindLastLanguage(Preferences preferences) => preferences.GetText(LanguagePreference) is { Length: > 0 } code ? code : null;

    /// <summary>Runs the whole start-up, including the choice of the save.</summary>
    public void Initialize() => Run(
        new(LC.CONSENT_INIT_TITLE, InitResult.ConsentError, CheckConsent),
        new(Title: null, InitResult.TolvanConfigLoadError, GetTolvanConfig),
        new(LC.LOADINGSCREEN_LOCA_TITLE, InitResult.LocaLoadError, UpdateLocalization),
        new(LC.LOADINGSCREEN_LOGIN_TITLE, InitResult.LoginError, Login),
        new(LC.LOADINGSCREEN_GAMESAVE_TITLE, InitResult.LoadSaveGameError, LoadGameSave),
        new(LC.LOADINGSCREEN_SYNC_TITLE, InitResult.TimeSyncError, SyncTime),
        new(LC.LOADINGSCREEN_CONFIG_TITLE, InitResult.GameConfigLoadError, UpdateConfig),
        new(LC.LOADINGSCREEN_STARTING_TITLE, InitResult.StartGameError, CreateGame)).Forget();

    /// <summary>For a long absence: updates everything but the running game.</summary>
    public void Sync() => Run(
        new(Title: null, InitResult.TolvanConfigLoadError, GetTolvanConfig),
        new(LC.LOADINGSCREEN_LOCA_TITLE, InitResult.LocaLoadError, UpdateLocalization),
        new(LC.LOADINGSCREEN_LOGIN_TITLE, InitResult.LoginError, Login),
        new(LC.LOADINGSCREEN_GAMESAVE_TITLE, InitResult.LoadSaveGameError, CheckOtherComputers),
        new(LC.LOADINGSCREEN_SYNC_TITLE, InitResult.TimeSyncError, SyncTime),
        new(LC.LOADINGSCREEN_CONFIG_TITLE, InitResult.GameConfigLoadError, UpdateConfig)).Forget();

    /// <summary>For a short absence: updates the clock, and checks whether the game was continued elsewhere.</summary>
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
            var outcome = await Try(tasks[i]);
            // The window was closed meanwhile.
            if (IsDisposed)
                return;
            if (outcome != InitResult.Success)
            {
                Result = outcome;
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
        var outcome = await Try(new(Title: null, InitResult.TimeSyncError, SyncTime));
        if (outcome == InitResult.Success)
            outcome = await Try(new(Title: null, InitResult.LoadSaveGameError, CheckOtherComputers));
        // The whole start-up has begun again meanwhile.
        if (IsDisposed || Result != InitResult.None)
            return;
        Result = outcome == InitResult.Success ? InitResult.Pass : outcome;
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
