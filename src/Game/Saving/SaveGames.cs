using System.Net;

namespace Brindlefog;

/// <summary>
/// The player's game lies in two places, an encrypted file here and a copy on the server. One of them becomes the record
/// that the running game changes in place; every save writes that record to both.
/// </summary>
/// <param name="computer">A name by which the saves of this one are told from those of others.</param>
public sealed class SaveGames(SaveFiles files, ProfileInformation account, PalomirBackend backend, GameTime time, string computer)
{
    /// <summary>So much newer the file may be than the server's copy without a question.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromSeconds(60);

    static readonly TimeSpan smallestStep = TimeSpan.FromMilliseconds(1);

    /// <summary>Whoever rests for longer may be about to close the lid, or to go on at another computer.</summary>
    static readonly TimeSpan shortRest = TimeSpan.FromSeconds(5);

    /// <summary>A server that is silent keeps nothing out of the file for longer.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    Task lastFile = Task.CompletedTask;
    Task lastSave = Task.CompletedTask;
    Task lastLook = Task.CompletedTask;
    bool isAutoSaving = true;
    bool isStopped;
    bool isOnServer;

    /// <summary>When the player last did something that isn't saved; none when all is.</summary>
    DateTime? played;

    /// <summary>The text for the server that none of the saves on their way has taken along yet.</summary>
    string? unsent;

    /// <summary>Raised once, when the server has refused a save because of <see cref="IsLeftBehind"/>.</summary>
    public event Action? LeftBehind;

    public SaveFiles Files => files;

    /// <summary>The record of the running game.</summary>
    public SaveData? SaveData { get; private set; }

    /// <summary>Ends with the last save that was asked for.</summary>
    public Task Pending => lastSave;

    /// <summary>
    /// Somebody has gone on with this game on another computer. What is still saved here lies in the file alone, until the game
    /// starts from the beginning, with the choice of the save.
    /// </summary>
    public bool IsLeftBehind { get; private set; }

    /// <summary>The player has done something that isn't saved, and does no more for the moment.</summary>
    public bool IsTimeToSave => isAutoSaving && time.Now - played > shortRest;

    /// <summary>Whether a game has ever written this record; a new account has one that none did.</summary>
    public static bool WasSaved(SaveData record) => record.SaveTimestamp > DateTime.UnixEpoch;

    /// <summary>
    /// The one that goes on from the other; none when only the player can tell which is the right one. Games of older programs
    /// are judged by their time.
    /// </summary>
    public static SaveData? Choose(SaveData? local, SaveData remote)
    {
        if (local is null || !WasSaved(remote))
            return local ?? remote;
        if (local.HasHistory && remote.HasHistory)
            return local.History.GoesOnFrom(remote.History) ? local : remote.History.GoesOnFrom(local.History) ? remote : null;
        var difference = local.SaveTimestamp.ToUniversalTime() - remote.SaveTimestamp.ToUniversalTime();
        return difference <= TimeSpan.Zero ? remote
            : difference < tolerance ? local
            : null;
    }

    /// <param name="leftBehind">The server's copy, in whose place this one comes.</param>
    /// <param name="isOnServer">Whether the server has this one.</param>
    public void Use(SaveData record, SaveData? leftBehind = null, bool isOnServer = false)
    {
        SaveData = record;
        this.isOnServer = isOnServer;
        // Who had to choose isn't asked again.
        played = record.History.Add(leftBehind?.History ?? new()) || !isOnServer ? record.SaveTimestamp.ToUniversalTime() : null;
        isStopped = IsLeftBehind = false;
        time.Follow(record.Time, isNew: record.Starts == 0);
    }

    public void EnableAutoSave() => isAutoSaving = true;

    /// <summary>For the tutorial, where half a step must not be saved.</summary>
    public void DisableAutoSave() => isAutoSaving = false;

    /// <summary>The player does something. A game that merely stands open has nothing to save, and one that is left behind isn't played.</summary>
    public void NotePlayer()
    {
        if (!IsLeftBehind)
            played = time.Now;
    }

    /// <summary>Saves where nobody is in the middle of something; there it only ends with the last save.</summary>
    public Task RequestSave() => !isAutoSaving ? lastSave : lastLook.IsCompleted ? ForceSave() : SaveAfterLook();

    /// <summary>The same, but only if the player has done something since the last save, or the server hasn't got that.</summary>
    public Task SaveWhatWasPlayed() => isAutoSaving && (played is not null || !isOnServer) ? Save() : lastSave;

    /// <summary>At the end of a run: also what has come without the player. It isn't counted as played, so what was played elsewhere stays in force.</summary>
    public Task SaveAsItStands()
    {
        // What is asked for from now on has no time to wait for a look.
        lastLook = Task.CompletedTask;
        return isAutoSaving ? Save() : lastSave;
    }

    /// <summary>Now and then: saves what was played, or looks whether it was played elsewhere.</summary>
    public Task KeepUp() => played is not null || !isOnServer ? SaveWhatWasPlayed() : LookElsewhere();

    /// <summary>
    /// Ends when the game lies in the file and on the server, as far as they let us. Saves wait for each other; the file
    /// doesn't wait for a server that takes its time.
    /// </summary>
    public Task ForceSave()
    {
        NotePlayer();
        return Save();
    }

    Task Save()
    {
        if (isStopped || SaveData is not { } record)
            return lastSave;
        PrepareSaveData(record);
        (played, isOnServer) = (null, false);
        // The running game goes on changing the record, so its text is made here, for both places; the rest is work for others.
        var game = unsent = JsonSerializer.Default.Serialize(record);
        lastFile = Try("The game isn't in its file", () => WriteFile(game, lastFile));
        return lastSave = Upload(record, Task.WhenAll(lastSave, lastFile));
    }

    /// <summary>Ends when nothing is left to save, be it asked for meanwhile.</summary>
    public async Task Finish()
    {
        while (!lastSave.IsCompleted)
            await lastSave;
    }

    /// <summary>The same for the file alone, whatever the server does.</summary>
    public async Task FinishFile()
    {
        while (!lastFile.IsCompleted)
            await lastFile;
    }

    /// <summary>A save that ends after the account has changed would land in the wrong one. Saves go on only where nothing came of the change.</summary>
    public async Task<bool> StopFor(Func<Task<bool>> change)
    {
        isStopped = true;
        await lastSave;
        var isDone = false;
        try
        {
            return isDone = await change();
        }
        finally
        {
            isStopped = isDone;
        }
    }

    /// <summary>Finds out whether somebody has gone on with the game elsewhere while nobody played here.</summary>
    public Task LookElsewhere() => lastLook = Look();

    /// <summary>The first click of somebody who comes back may want to be saved, and is no game of its own all the same.</summary>
    async Task SaveAfterLook()
    {
        NotePlayer();
        await Task.WhenAny(lastLook, Task.Delay(patience));
        await (isAutoSaving && played is not null ? Save() : lastSave);
    }

    async Task Look()
    {
        if (SaveData is not { } record)
            return;
        var (asked, wasAllSaved, counted) = (time.Now, played is null, new Dictionary<string, int>(record.History.Saves));
        await lastSave;
        // Whoever starts anew meanwhile asks again.
        if (SaveData != record || !record.HasHistory || await backend.LoadGameData(record) is not { Data: { } other } || SaveData != record || Choose(record, other) == record)
            return;
        // The first click of somebody who comes back is no game of its own, also where it had to be saved at once.
        if (wasAllSaved && time.Now - asked < shortRest)
        {
            (played, record.History.Saves) = (null, counted);
            if (Choose(record, other) == other)
                GiveUpFileFor(other).Forget();
        }
        FallBehind();
    }

    /// <summary>The player wants the server's copy, and isn't asked again about the other one.</summary>
    public Task GiveUpFileFor(SaveData copy)
    {
        var game = JsonSerializer.Default.Serialize(copy);
        return lastFile = Try("The game isn't in its file", () => WriteFile(game, lastFile));
    }

    public Task DeleteLocalSaveGame() => Try("The file can't be deleted", () => files.Delete(account.ID));

    void PrepareSaveData(SaveData record)
    {
        time.Touch();
        record.Version = GameVersion.FromApplication;
        if (played is not { } last)
            return;
        record.SaveTimestamp = Later(record.SaveTimestamp.ToUniversalTime(), last);
        record.History.Count(computer, record.SaveTimestamp);
    }

    /// <summary>A clock that was set back must not make a save look older than the one before.</summary>
    static DateTime Later(DateTime before, DateTime now) =>
        now > before || before > DateTime.MaxValue - smallestStep ? now : before + smallestStep;

    async Task WriteFile(string game, Task before)
    {
        await before;
        await files.Write(account.ID, game);
    }

    /// <summary>While a server takes its time, only the newest game waits for it.</summary>
    async Task Upload(SaveData record, Task before)
    {
        await before;
        if (isStopped || IsLeftBehind || unsent is not { } game)
            return;
        unsent = null;
        // Squad and profile belong to the game that the server has.
        if (!await SendGame(game))
            return;
        await Try("The others don't see the new game", () => Check(backend.SavePublicGameData(record.PublicGame)));
        await Try("The others don't see the new profile", () => Check(backend.SavePublicProfileData(record.PublicProfile)));
    }

    async Task<bool> SendGame(string game)
    {
        var answer = await backend.SaveGameData(game);
        isOnServer = answer.IsSuccess;
        if (!answer.IsSuccess)
            Log.Error($"The game isn't on the server: {answer.ErrorMessage}");
        if (answer.StatusCode == HttpStatusCode.Conflict)
            FallBehind();
        return answer.IsSuccess;
    }

    void FallBehind()
    {
        if (IsLeftBehind)
            return;
        IsLeftBehind = true;
        LeftBehind?.Invoke();
    }

    static async Task Check<T>(Task<T> request) where T : BaseResponse
    {
        var answer = await request;
        if (!answer.IsSuccess)
            throw new IOException(answer.ErrorMessage);
    }

    /// <summary>What fails in one place must not keep the others from being saved.</summary>
    static async Task Try(string failure, Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception exception)
        {
            Log.Error($"{failure}: {exception.Message}");
        }
    }
}
