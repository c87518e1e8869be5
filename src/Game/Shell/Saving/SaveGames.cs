using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>
/// The player's game lies in two places, an encrypted file here and a copy on the server. One of them becomes the record
/// that the running game changes in place; every save writes that record to both.
/// </summary>
public sealed class SaveGames(DataFolder folder, ProfileInformation account, PalomirBackend backend, GameTime time, AdvancedEncryptionModule encryption)
{
    /// <summary>So much newer the file may be than the server's copy without a question.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromSeconds(60);

    Task lastFile = Task.CompletedTask;
    Task lastSave = Task.CompletedTask;
    bool isAutoSaving = true;
    bool isStopped;

    /// <summary>The record of the running game.</summary>
    public SaveData? SaveData { get; private set; }

    /// <summary>Ends with the last save that was asked for.</summary>
    public Task Pending => lastSave;

    string? FileName => account.ID is { } id && int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        ? $"{number.ToString(CultureInfo.InvariantCulture)}_fallback.sav"
        : null;

    /// <summary>The newer of both; none when they differ by so much that only the player can tell which is the right one.</summary>
    public static SaveData? Choose(SaveData? local, SaveData remote)
    {
        var wasSaved = remote.SaveTimestamp > DateTime.UnixEpoch;
        if (local is null || !wasSaved)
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

    public async Task<SaveData?> LoadLocalSaveGame()
    {
        if (FileName is not { } file)
            return null;
        try
        {
            var content = await folder.ReadAsync(file);
            return content is null ? null : await Task.Run(() =>
                JsonSerializer.Default.Deserialize<SaveData>(encryption.DecryptString(Encoding.UTF8.GetString(content))));
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            Log.Error($"The saved game in {file} can't be read: {exception.Message}");
            return null;
        }
    }

    public async Task<SaveData?> LoadRemoteSaveGame() => (await backend.LoadGameData()).Data;

    public void EnableAutoSave() => isAutoSaving = true;

    /// <summary>For the tutorial, where half a step must not be saved.</summary>
    public void DisableAutoSave() => isAutoSaving = false;

    /// <summary>Saves where nobody is in the middle of something.</summary>
    public Task RequestSave() => isAutoSaving ? ForceSave() : Task.CompletedTask;

    /// <summary>
    /// Ends when the game lies in the file and on the server, as far as they let us. Saves wait for each other; the file
    /// doesn't wait for a server that takes its time.
    /// </summary>
    public Task ForceSave()
    {
        if (isStopped || SaveData is not { } record)
            return lastSave;
        PrepareSaveData(record);
        // The running game goes on changing the record, so its text is made here; the rest is work for others.
        lastFile = Try("The game isn't in its file", () => SaveLocalSaveData(JsonSerializer.Default.Serialize(record), lastFile));
        return lastSave = Upload(record, Task.WhenAll(lastSave, lastFile));
    }

    /// <summary>Ends with the last save; nothing is saved from then on.</summary>
    public Task Stop()
    {
        isStopped = true;
        return lastSave;
    }

    public void GoOn() => isStopped = false;

    public async Task DeleteLocalSaveGame()
    {
        if (FileName is { } file)
            await Try("The file can't be deleted", () => folder.DeleteAsync(file));
    }

    static bool IsDamage(Exception exception) =>
        exception is IOException or UnauthorizedAccessException or CryptographicException or FormatException or JsonException;

    void PrepareSaveData(SaveData record)
    {
        time.Touch();
        record.SaveTimestamp = time.Now;
        record.Version = GameVersion.FromApplication;
    }

    async Task SaveLocalSaveData(string record, Task before)
    {
        await before;
        if (FileName is { } file)
            await folder.WriteAsync(file, await Task.Run(() => Encoding.UTF8.GetBytes(encryption.EncryptString(record))));
    }

    async Task Upload(SaveData record, Task before)
    {
        await before;
        if (isStopped)
            return;
        await Try("The game isn't on the server", () => Check(backend.SaveGameData(record)));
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
