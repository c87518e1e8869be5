/*
 * Holds start-up steps that each return Success or the InitResult naming what failed.
 * GetTolvanConfig has to come before the steps that use its results: it starts loading the texts
 * and the configuration, and keeps both tasks in fields. UpdateLocalization and UpdateConfig await
 * them later, and CreateGame needs the ConfigData that UpdateConfig stores.
 */
namespace Brindlefog;

public sealed partial class Initializer
{
    Task<LoadedTranslations>? loadingTexts;
    /// <summary>
    /// Awaited by more than one step, also to describe a save to the player. A finished task gives
    /// the same result each time.
    /// </summary>
    Task<LoadedConfig>? loadingConfig;

    async Task<InitResult> CheckConsent() => await ConsentManager.CheckConsent(Views) ? InitResult.Success : InitResult.ConsentError;

    async Task<InitResult> GetTolvanConfig()
    {
        if ((await Backend.GetTolvanConfig()).TolvanConfig is not { } remote)
            return InitResult.TolvanConfigLoadError;
        var settings = new TolvanConfigManager(dependencies.Addresses, remote);
        TolvanConfigManager = settings;

        // Both are large, so load them at the same time. The next step waits for the texts, but only UpdateConfig for the configuration.
        var content = new TolvanBackend(settings, dependencies.Folder);
        loadingTexts = new LocalizationLoader(content).Load();
        loadingConfig = new ConfigLoader(content).Load();
        return InitResult.Success;
    }

    async Task<InitResult> UpdateLocalization()
    {
        // A server with a lower major version has no texts for this program either.
        if ((await loadingTexts!).Data is not { } texts)
            return (await loadingConfig!).IsServerOutdated ? InitResult.ServerVersionError : InitResult.LocaLoadError;
        localizer.UpdateLanguageData(ownTexts.OverrideWith(texts));
        localizer.ChangeLanguage(LastLanguage);
        return InitResult.Success;
    }

    async Task<InitResult> CheckOtherComputers()
    {
        await Saves.CheckOtherComputers();
        return InitResult.Success;
    }

    async Task<InitResult> SyncTime() => await GameTime.SyncWithServer(Backend) ? InitResult.Success : InitResult.TimeSyncError;

    async Task<InitResult> UpdateConfig()
    {
        var loaded = await loadingConfig!;
        // Both version checks precede the one for a missing configuration, so a mismatch isn't
        // reported as a mere GameConfigLoadError.
        if (loaded.NeededVersion is not null)
            return InitResult.VersionUpdateError;
        if (loaded.IsServerOutdated)
            return InitResult.ServerVersionError;
        if (loaded.Config is not { } config)
            return InitResult.GameConfigLoadError;
        // Compares before ConfigData is overwritten, or the versions would always match. The first
        // load leaves this false, as there is nothing to compare with.
        HasNewConfig = ConfigData is not null && !Equals(ConfigData.Version, config.Version);
        ConfigData = config;
        return InitResult.Success;
    }

    async Task<InitResult> CreateGame()
    {
        Backend.UseConfiguration(ConfigData!);
        await StartGame();
        // Reached only once StartGame has finished; if it throws, the flag keeps its value.
        HasNewConfig = false;
        return InitResult.Success;
    }
}
