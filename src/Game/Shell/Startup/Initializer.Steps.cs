using System.Net;

namespace Brindlefog;

public sealed partial class Initializer
{
    Task<LoadedTranslations>? loadingTexts;
    Task<LoadedConfig>? loadingConfig;

    async Task<InitResult> CheckConsent() => await ConsentManager.CheckConsent() ? InitResult.Success : InitResult.ConsentError;

    async Task<InitResult> GetTolvanConfig()
    {
        if ((await Backend.GetTolvanConfig()).TolvanConfig is not { } remote)
            return InitResult.TolvanConfigLoadError;
        var services = new TolvanConfigManager(surroundings.Addresses, remote);
        TolvanConfigManager = services;

        // Both are large, and nothing that comes before their turn needs them.
        var backend = new TolvanBackend(services);
        loadingTexts = new LocalizationLoader(backend).Load();
        loadingConfig = new ConfigLoader(backend).Load();
        return InitResult.Success;
    }

    async Task<InitResult> UpdateLocalization()
    {
        if ((await loadingTexts!).Data is not { } texts)
            return InitResult.LocaLoadError;
        localizer.UpdateLanguageData(texts);
        localizer.ChangeLanguage(LastLanguage);
        return InitResult.Success;
    }

    async Task<InitResult> Login()
    {
        if (!Account.HasProfile && !await CreateUser())
            return InitResult.CreateUserError;
        var answer = await Backend.Login(Account.ID!, Account.Pin!);
        if (answer.StatusCode == HttpStatusCode.Unauthorized && surroundings.RestoreAccount is { } restore)
        {
            await restore(Account.ID!, Account.Pin!);
            answer = await Backend.Login(Account.ID!, Account.Pin!);
        }
        return answer.IsSuccess ? InitResult.Success
            : answer.StatusCode == HttpStatusCode.Forbidden ? InitResult.Banned
            : InitResult.LoginError;
    }

    async Task<bool> CreateUser()
    {
        var answer = await Backend.CreateUser(LanguageHelper.DeviceLanguage.ToString());
        if (!answer.IsSuccess || answer is not { Id: { } id, Pin: { } pin })
            return false;
        Account.Set(id, pin);
        return true;
    }

    async Task<InitResult> LoadGameSave()
    {
        // What is on its way to the server belongs to the copy that is asked for.
        await Saves.Pending;
        var loading = Saves.LoadLocalSaveGame();
        if (await Saves.LoadRemoteSaveGame() is not { } remote)
            return InitResult.LoadSaveGameError;
        var local = await loading;
        var save = SaveGames.Choose(local, remote) ?? await ShowSaveGameSelectionDialog(local!, remote);
        // What was chosen on this computer holds, also where the tutorial kept the choice from being saved.
        if (LastLanguage is { } chosen)
            save.Settings.Language = chosen;
        else if (save.Starts == 0)
            save.Settings.Language = localizer.CurrentLanguageCode!;
        RememberLanguage(save.Settings.Language);
        Saves.Use(save);
        return InitResult.Success;
    }

    async Task<InitResult> SyncTime() => await GameTime.SyncWithServer(Backend) ? InitResult.Success : InitResult.TimeSyncError;

    async Task<InitResult> UpdateConfig()
    {
        var loaded = await loadingConfig!;
        if (loaded.NeededVersion is not null)
            return InitResult.VersionUpdateError;
        if (loaded.Config is not { } found)
            return InitResult.GameConfigLoadError;
        HasNewConfig = ConfigData is not null && !Equals(ConfigData.Version, found.Version);
        ConfigData = found;
        return InitResult.Success;
    }

    async Task<InitResult> BuildGame()
    {
        await StartGame();
        HasNewConfig = false;
        return InitResult.Success;
    }
}
