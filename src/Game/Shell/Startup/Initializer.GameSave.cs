using System.Net;

namespace Brindlefog;

/// <summary>The way to the saved game: the newer of two good copies, the good one of two, and never a new one without a word.</summary>
public sealed partial class Initializer
{
    static StartupQuestion NoGameLeft =>
        new(LC.POPUP_TITLE_SAVE_LOST, Localizer.L(LC.POPUP_BODY_SAVE_LOST), LC.POPUP_BUTTON_NEW_GAME, LC.POPUP_BUTTON_QUIT);

    async Task<InitResult> LoadGameSave()
    {
        // What is on its way to the server belongs to the copy that is asked for.
        await Saves.Pending;
        var (local, isDamaged) = await Saves.Files.Read(Account.ID);
        var answer = await Backend.LoadGameData(local);
        var save = answer.KnownHistory is not null ? local : answer.Data is { } remote ? await ChooseSave(local, isDamaged, remote) : await DoWithoutServer(local, answer);
        if (save is null)
            return InitResult.LoadSaveGameError;

        // What was chosen on this computer holds, also where the tutorial kept the choice from being saved.
        if (LastLanguage is { } chosen)
            save.Settings.Language = chosen;
        else if (save.Starts == 0)
            save.Settings.Language = localizer.CurrentLanguageCode!;
        RememberLanguage(save.Settings.Language);
        Saves.Use(save, leftBehind: save == local ? answer.Data : null, isOnServer: save != local || answer.KnownHistory?.GoesOnFrom(save.History) == true);
        return InitResult.Success;
    }

    async Task<SaveData?> ChooseSave(SaveData? local, bool isDamaged, SaveData remote)
    {
        if (isDamaged && !SaveGames.WasSaved(remote))
            return await Ask(NoGameLeft) ? remote : null;
        if (isDamaged)
            await Ask(new(LC.POPUP_TITLE_SAVE_DAMAGED, TextWithTime(LC.POPUP_BODY_SAVE_DAMAGED, remote)));
        if (SaveGames.Choose(local, remote) is { } newer)
            return newer;
        var isRemote = await Ask(new(
            LC.POPUP_SAVE_DIFFERENCE_TITLE,
            Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_DESCRIPTION, await Describe(local!), await Describe(remote)),
            LC.POPUP_SAVE_DIFFERENCE_REMOTE,
            LC.POPUP_SAVE_DIFFERENCE_LOCAL));
        if (!isRemote)
            return local;
        // It may have gone on there while nobody answered.
        if ((await Backend.LoadGameData()).Data is not { } chosen)
            return null;
        await Saves.GiveUpFileFor(chosen);
        return chosen;
    }

    /// <summary>The server has no copy that can be read. One that can't even say that may have a newer one.</summary>
    async Task<SaveData?> DoWithoutServer(SaveData? local, UserGameDataResponse answer)
    {
        if (answer.IsSuccess || answer.IsUnreadable || answer.StatusCode == HttpStatusCode.NotFound)
            return local ?? (await Ask(NoGameLeft) ? new SaveData() : null);
        if (answer.StatusCode is null || local is null)
            return null;
        var isWanted = await Ask(new(
            LC.POPUP_TITLE_SAVE_DAMAGED, TextWithTime(LC.POPUP_BODY_SERVER_SAVE_DAMAGED, local), LC.POPUP_BUTTON_YES, LC.POPUP_BUTTON_QUIT));
        return isWanted ? local : null;
    }

    /// <summary>What the player knows it again by. How long the road is stands in the configuration, which may have failed to come.</summary>
    async Task<string> Describe(SaveData save)
    {
        if ((await loadingConfig!).Config?.Raids.MainRaid is not { } road)
            return TimeOf(save);
        // Who goes to and fro may have played both within a minute.
        var played = $"{TimeOf(save)}:{save.SaveTimestamp:ss}";
        var won = save.Raids.Raids.Find(record => record.ConfigId == road.Id)?.Stage ?? 0;
        return Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_GAME, Math.Min(won + 1, road.Stages.Count), played);
    }

    static string TextWithTime(string key, SaveData save) => Localizer.LocalizeFormatted(key, TimeOf(save));

    static string TimeOf(SaveData save) => Stringonicer.MakeFancyDateTimeString(save.SaveTimestamp.ToLocalTime());
}
