using System.Net;

namespace Brindlefog;

/// <summary>Loads the save, from this computer or from the server. It never starts a new game without asking the player.</summary>
public sealed partial class Initializer
{
    static StartupQuestion NewGameQuestion =>
        new(LC.POPUP_TITLE_SAVE_LOST, Localizer.L(LC.POPUP_BODY_SAVE_LOST), LC.POPUP_BUTTON_NEW_GAME, LC.POPUP_BUTTON_QUIT);

    async Task<InitResult> LoadGameSave()
    {
        // The copy that is requested below has to include the saves that are still on their way.
        await Saves.PendingSave;
        var (local, isDamaged) = await Saves.Files.Read(Account.ID);
        var response = await Backend.LoadGameData(local);
        // With a known history, the server confirms that the local save is the newest.
        var save = response.KnownHistory is not null ? local
            : response.Data is { } remote ? await ChooseSave(local, isDamaged, remote)
            : await UseLocalSave(local, response);
        if (save is null)
            return InitResult.LoadSaveGameError;

        // The language chosen on this computer takes precedence, because the tutorial may have kept it from being saved.
        if (LastLanguage is { } language)
            save.Settings.Language = language;
        else if (save.Starts == 0)
            save.Settings.Language = localizer.CurrentLanguageCode!;
        RememberLanguage(save.Settings.Language);
        Saves.Use(save, superseded: save == local ? response.Data : null, isOnServer: save != local || response.KnownHistory?.Includes(save.History) == true);
        return InitResult.Success;
    }

    async Task<SaveData?> ChooseSave(SaveData? local, bool isDamaged, SaveData remote)
    {
        if (isDamaged && !SaveGames.WasSaved(remote))
            return await Ask(NewGameQuestion) ? remote : null;
        if (isDamaged)
            await Ask(new(LC.POPUP_TITLE_SAVE_DAMAGED, FormatWithTime(LC.POPUP_BODY_SAVE_DAMAGED, remote)));
        if (SaveGames.Choose(local, remote) is { } newer)
            return newer;
        var isRemote = await Ask(new(
            LC.POPUP_SAVE_DIFFERENCE_TITLE,
            Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_DESCRIPTION, await Describe(local!), await Describe(remote)),
            LC.POPUP_SAVE_DIFFERENCE_REMOTE,
            LC.POPUP_SAVE_DIFFERENCE_LOCAL));
        if (!isRemote)
            return local;
        // The server's copy may have changed while the player was deciding.
        if ((await Backend.LoadGameData()).Data is not { } latest)
            return null;
        await Saves.ReplaceFileWith(latest);
        return latest;
    }

    /// <summary>Called if the server has no readable copy. After a failure other than "not found" it may still have a newer one.</summary>
    async Task<SaveData?> UseLocalSave(SaveData? local, UserGameDataResponse response)
    {
        if (response.IsSuccess || response.IsUnreadable || response.StatusCode == HttpStatusCode.NotFound)
            return local ?? (await Ask(NewGameQuestion) ? new SaveData() : null);
        // Without an answer or a local save, the player can only try again.
        if (response.StatusCode is null || local is null)
            return null;
        var isAccepted = await Ask(new(
            LC.POPUP_TITLE_SAVE_DAMAGED, FormatWithTime(LC.POPUP_BODY_SERVER_SAVE_DAMAGED, local), LC.POPUP_BUTTON_YES, LC.POPUP_BUTTON_QUIT));
        return isAccepted ? local : null;
    }

    /// <summary>
    /// Describes a save by its stage and time, so that the player recognises it. The number of stages is in the configuration, which may
    /// have failed to load.
    /// </summary>
    async Task<string> Describe(SaveData save)
    {
        if ((await loadingConfig!).Config?.Raids.MainRaid is not { } road)
            return FormatTime(save);
        // Includes the seconds, because a player who switches between computers may have played both within a minute.
        var played = $"{FormatTime(save)}:{save.SaveTimestamp:ss}";
        var wonStages = save.Raids.Raids.Find(record => record.ConfigId == road.Id)?.Stage ?? 0;
        return Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_GAME, Math.Min(wonStages + 1, road.Stages.Count), played);
    }

    static string FormatWithTime(string key, SaveData save) => Localizer.LocalizeFormatted(key, FormatTime(save));

    static string FormatTime(SaveData save) => Stringonicer.MakeFancyDateTimeString(save.SaveTimestamp.ToLocalTime());
}
