namespace Brindlefog;

/// <summary>
/// The player's game lies in two places, an encrypted file here and a copy on the server. One of them becomes the record
/// that the running game changes in place; every save writes that record to both.
/// </summary>
public sealed class SaveGames(SaveFiles files, ProfileInformation account, PalomirBackend backend, GameTime time)
{
    /// <summary>So much newer the file may be than the server's copy without a question.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromSeconds(60);

    static readonly TimeSpan smallestStep = TimeSpan.FromMilliseconds(1);

    Task lastFile = Task.CompletedTask;
    Task lastSave = Task.CompletedTask;
    bool isAutoSaving = true;
    bool isStopped;

    public SaveFiles Files => files;

    /// <summary>The record of the running game.</summary>
    public SaveData? SaveData { get; private set; }

    /// <summary>Ends with the last save that was asked for.</summary>
    public Task Pending => lastSave;

    /// <summary>Whether a game has ever written this record; a new account has one that none did.</summary>
    public static bool WasSaved(SaveData record) => record.SaveTimestamp > DateTime.UnixEpoch;

    /// <summary>The newer of both; none when they differ by so much that only the player can tell which is the right one.</summary>
    public static SaveData? Choose(SaveData? local, SaveData remote)
    {
        if (local is null || !WasSaved(remote))
            return local ?? remote;
        var difference = local.SaveTimestamp.ToUniversalTime() - remote.SaveTimestamp.ToUniversalTime();
        return difference <= TimeSpan.Zero ? remote
            : difference < tolerance ? local
            : null;
    }

    public void Use(SaveData record)
    {
        SaveData = record;
        isStopped = false;
        time.Follow(record.Time, isNew: record.Starts == 0);
    }

    public void EnableAutoSave() => isAutoSaving = true;

    /// <summary>For the tutorial, where half a step must not be saved.</summary>
    public void DisableAutoSave() => isAutoSaving = false;

    /// <summary>Saves where nobody is in the middle of something; there it only ends with the last save.</summary>
    public Task RequestSave() => isAutoSaving ? ForceSave() : lastSave;

    /// <summary>
    /// Ends when the game lies in the file and on the server, as far as they let us. Saves wait for each other; the file
    /// doesn't wait for a server that takes its time.
    /// </summary>
    public Task ForceSave()
    {
        if (isStopped || SaveData is not { } record)
            return lastSave;
        PrepareSaveData(record);
        // The running game goes on changing the record, so its text is made here, for both places; the rest is work for others.
        var game = JsonSerializer.Default.Serialize(record);
        lastFile = Try("The game isn't in its file", () => WriteFile(game, lastFile));
        return lastSave = Upload(game, record, Task.WhenAll(lastSave, lastFile));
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

    public Task DeleteLocalSaveGame() => Try("The file can't be deleted", () => files.Delete(account.ID));

    void PrepareSaveData(SaveData record)
    {
        time.Touch();
        record.SaveTimestamp = Later(record.SaveTimestamp.ToUniversalTime(), time.Now);
        record.Version = GameVersion.FromApplication;
    }

    /// <summary>A clock that was set back must not make a save look older than the one before.</summary>
    static DateTime Later(DateTime before, DateTime now) =>
        now > before || before > DateTime.MaxValue - smallestStep ? now : before + smallestStep;

    async Task WriteFile(string game, Task before)
    {
        await before;
        await files.Write(account.ID, game);
    }

    async Task Upload(string game, SaveData record, Task before)
    {
        await before;
        if (isStopped)
            return;
        await Try("The game isn't on the server", () => Check(backend.SaveGameData(game)));
        await Try("The others don't see the new game", () => Check(backend.SavePublicGameData(record.PublicGame)));
        await Try("The others don't see the new profile", () => Check(backend.SavePublicProfileData(record.PublicProfile)));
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
