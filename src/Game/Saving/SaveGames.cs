using System.Net;

namespace Brindlefog;

/// <summary>
/// Stores the player's game in an encrypted file and on the server. The running game changes one of the two copies in place; every save
/// writes it to both.
/// </summary>
/// <param name="computer">Distinguishes the saves of this computer from those of others.</param>
public sealed class SaveGames(SaveFiles files, ProfileInformation account, PalomirBackend backend, GameTime time, string computer)
{
    /// <summary>Without a history, the player is asked if the file is newer than the server's copy by at least this much.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromSeconds(60);

    static readonly TimeSpan smallestDifference = TimeSpan.FromMilliseconds(1);

    /// <summary>A player who pauses for longer may be about to close the lid, or to continue on another computer.</summary>
    static readonly TimeSpan shortPause = TimeSpan.FromSeconds(5);

    /// <summary>A save waits at most this long for a silent server before it is written to the file.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(2);

    Task lastFileWrite = Task.CompletedTask;
    Task lastSave = Task.CompletedTask;
    Task lastCheck = Task.CompletedTask;
    bool isAutoSaving = true;
    bool isStopped;
    bool isOnServer;

    /// <summary>When the player last did something that isn't saved yet. Null if everything is saved.</summary>
    DateTime? playedAt;

    /// <summary>The newest save, until an upload takes it.</summary>
    string? unsentGame;

    /// <summary>Raised once when <see cref="IsSuperseded"/> becomes true.</summary>
    public event Action? Superseded;

    public SaveFiles Files => files;

    /// <summary>The save that the running game changes.</summary>
    public SaveData? SaveData { get; private set; }

    /// <summary>Completes with the last requested save.</summary>
    public Task PendingSave => lastSave;

    /// <summary>
    /// Whether the player has continued this game on another computer. Saves then go to the file only, until the game restarts and the
    /// player can choose a save.
    /// </summary>
    public bool IsSuperseded { get; private set; }

    /// <summary>Whether the player has done something that isn't saved, and is pausing.</summary>
    public bool IsTimeToSave => isAutoSaving && time.Now - playedAt > shortPause;

    bool IsSaveNeeded => playedAt is not null || !isOnServer;

    /// <summary>False for the save of a new account.</summary>
    public static bool WasSaved(SaveData record) => record.SaveTimestamp > DateTime.UnixEpoch;

    /// <summary>The copy that continues the other. Null if only the player can decide. Without a history, the time decides.</summary>
    public static SaveData? Choose(SaveData? local, SaveData remote)
    {
        if (local is null || !WasSaved(remote))
            return local ?? remote;
        if (local.HasHistory && remote.HasHistory)
            return local.History.Includes(remote.History) ? local : remote.History.Includes(local.History) ? remote : null;
        var difference = local.SaveTimestamp.ToUniversalTime() - remote.SaveTimestamp.ToUniversalTime();
        return difference <= TimeSpan.Zero ? remote
            : difference < tolerance ? local
            : null;
    }

    /// <param name="superseded">The server's copy that this one replaces.</param>
    /// <param name="isOnServer">Whether the server has this copy.</param>
    public void Use(SaveData record, SaveData? superseded = null, bool isOnServer = false)
    {
        SaveData = record;
        this.isOnServer = isOnServer;
        var isMerged = superseded is not null && record.History.Merge(superseded.History);
        // The merged history has to be saved, otherwise the player would be asked to choose again.
        playedAt = isMerged || !isOnServer ? record.SaveTimestamp.ToUniversalTime() : null;
        isStopped = IsSuperseded = false;
        time.Use(record.Time, isNew: record.Starts == 0);
    }

    public void EnableAutoSave() => isAutoSaving = true;

    /// <summary>For the tutorial, which can't continue from the middle of a step.</summary>
    public void DisableAutoSave() => isAutoSaving = false;

    /// <summary>Call this when the player does something: an idle game isn't saved. Ignored if <see cref="IsSuperseded"/>.</summary>
    public void RecordActivity()
    {
        if (!IsSuperseded)
            playedAt = time.Now;
    }

    /// <summary>Saves, unless auto-save is disabled. Either way it completes with the last save.</summary>
    public Task RequestSave() => !isAutoSaving ? lastSave : lastCheck.IsCompleted ? ForceSave() : SaveAfterCheck();

    /// <summary>Like <see cref="RequestSave"/>, but only if something was played since the last save or isn't on the server yet.</summary>
    public Task SaveIfNeeded() => isAutoSaving && IsSaveNeeded ? Save() : lastSave;

    /// <summary>
    /// For the end of a run: also saves progress made without the player. It doesn't count as played, so what was played on another
    /// computer takes precedence.
    /// </summary>
    public Task SaveAtEndOfRun()
    {
        // Later requests have no time to wait for the server's answer.
        lastCheck = Task.CompletedTask;
        return isAutoSaving ? Save() : lastSave;
    }

    /// <summary>Call this regularly. It saves what was played, or checks whether the game was continued elsewhere.</summary>
    public Task Sync() => IsSaveNeeded ? SaveIfNeeded() : CheckOtherComputers();

    /// <summary>
    /// Completes when the game is in the file and on the server, or writing it has failed. Saves wait for each other, but the file doesn't
    /// wait for a slow server.
    /// </summary>
    public Task ForceSave()
    {
        RecordActivity();
        return Save();
    }

    Task Save()
    {
        if (isStopped || SaveData is not { } record)
            return lastSave;
        PrepareSaveData(record);
        (playedAt, isOnServer) = (null, false);
        // Serialized here, for both places, because the running game goes on changing the record.
        var game = unsentGame = JsonSerializer.Default.Serialize(record);
        lastFileWrite = TryOrLog("The game couldn't be saved to its file", () => WriteFile(game, lastFileWrite));
        return lastSave = Upload(record, Task.WhenAll(lastSave, lastFileWrite));
    }

    /// <summary>Completes when nothing is left to save, including what is requested meanwhile.</summary>
    public async Task WaitForSaves()
    {
        while (!lastSave.IsCompleted)
            await lastSave;
    }

    /// <summary>Like <see cref="WaitForSaves"/>, but for the file only: it doesn't wait for the server.</summary>
    public async Task WaitForFile()
    {
        while (!lastFileWrite.IsCompleted)
            await lastFileWrite;
    }

    /// <summary>Stops saving while the account changes, as a late save would land in the wrong one. Resumes if that fails.</summary>
    public async Task<bool> RunWithoutSaving(Func<Task<bool>> change)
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

    /// <summary>Checks whether the game was continued on another computer while it was idle here.</summary>
    public Task CheckOtherComputers() => lastCheck = RunCheck();

    /// <summary>
    /// Waits for the check that runs when a player returns. If the game was continued elsewhere, the player's first click here must not
    /// count as playing.
    /// </summary>
    async Task SaveAfterCheck()
    {
        RecordActivity();
        await Task.WhenAny(lastCheck, Task.Delay(timeout));
        await (isAutoSaving && playedAt is not null ? Save() : lastSave);
    }

    async Task RunCheck()
    {
        if (SaveData is not { } record)
            return;
        var (startedAt, wasAllSaved, previousSaves) = (time.Now, playedAt is null, new Dictionary<string, int>(record.History.Saves));
        await lastSave;
        // Another game may have started meanwhile. It makes its own check.
        if (SaveData != record || !record.HasHistory || await backend.LoadGameData(record) is not { Data: { } remote })
            return;
        if (SaveData != record || Choose(record, remote) == record)
            return;
        // The first click of a returning player doesn't count as playing, even if it had to be saved at once.
        if (wasAllSaved && time.Now - startedAt < shortPause)
        {
            (playedAt, record.History.Saves) = (null, previousSaves);
            if (Choose(record, remote) == remote)
                ReplaceFileWith(remote).Forget();
        }
        MarkSuperseded();
    }

    /// <summary>Replaces the file with the server's copy, so that the player isn't asked to choose again.</summary>
    public Task ReplaceFileWith(SaveData copy)
    {
        var game = JsonSerializer.Default.Serialize(copy);
        return lastFileWrite = TryOrLog("The game couldn't be saved to its file", () => WriteFile(game, lastFileWrite));
    }

    public Task DeleteLocalSaveGame() => TryOrLog("The file can't be deleted", () => files.Delete(account.ID));

    void PrepareSaveData(SaveData record)
    {
        time.Touch();
        record.Version = GameVersion.FromApplication;
        if (playedAt is not { } latest)
            return;
        record.SaveTimestamp = GetLaterTime(record.SaveTimestamp.ToUniversalTime(), latest);
        record.History.AddSave(computer, record.SaveTimestamp);
    }

    /// <summary>If the clock was set back, a save must still look newer than the one before.</summary>
    static DateTime GetLaterTime(DateTime previous, DateTime now) =>
        now > previous || previous > DateTime.MaxValue - smallestDifference ? now : previous + smallestDifference;

    async Task WriteFile(string game, Task previousWrite)
    {
        await previousWrite;
        await files.Write(account.ID, game);
    }

    /// <summary>While the server is slow, only the newest save waits for it.</summary>
    async Task Upload(SaveData record, Task previousWork)
    {
        await previousWork;
        if (isStopped || IsSuperseded || unsentGame is not { } game)
            return;
        unsentGame = null;
        // Squad and profile belong to the game on the server, so they are sent only if that succeeded.
        if (!await SendGame(game))
            return;
        await TryOrLog("The server didn't get the data that other players see", () => ThrowIfFailed(backend.SavePublicGameData(record.PublicGame)));
        await TryOrLog("The server didn't get the profile that other players see", () => ThrowIfFailed(backend.SavePublicProfileData(record.PublicProfile)));
    }

    async Task<bool> SendGame(string game)
    {
        var response = await backend.SaveGameData(game);
        isOnServer = response.IsSuccess;
        if (!response.IsSuccess)
            Log.Error($"The game couldn't be saved on the server: {response.ErrorMessage}");
        if (response.StatusCode == HttpStatusCode.Conflict)
            MarkSuperseded();
        return response.IsSuccess;
    }

    void MarkSuperseded()
    {
        if (IsSuperseded)
            return;
        IsSuperseded = true;
        Superseded?.Invoke();
    }

    static async Task ThrowIfFailed<T>(Task<T> request) where T : BaseResponse
    {
        var response = await request;
        if (!response.IsSuccess)
            throw new IOException(response.ErrorMessage);
    }

    /// <summary>Logs an exception, so that a failure in one place doesn't prevent saving in the others.</summary>
    static async Task TryOrLog(string failure, Func<Task> work)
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
