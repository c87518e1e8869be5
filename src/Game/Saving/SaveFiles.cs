using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>The encrypted save files on this computer, one for each account that has played here.</summary>
public sealed class SaveFiles(DataFolder folder, DeviceKey deviceKey)
{
    const string Suffix = "_fallback.sav";

    /// <summary>Every account that has a file, or only the backup of a damaged one. The last played one comes first.</summary>
    public IReadOnlyList<string> Accounts => !Directory.Exists(folder.Path) ? [] :
    [
        .. new DirectoryInfo(folder.Path).GetFiles($"*{Suffix}*")
            .OrderByDescending(file => file.LastWriteTimeUtc)
            .Select(file => file.Name[..file.Name.IndexOf(Suffix, StringComparison.Ordinal)])
            .Where(account => GetFileName(account) is not null)
            .Distinct(),
    ];

    /// <returns>Null if there is no file or if it is damaged. A damaged file is put aside.</returns>
    public async Task<(SaveData? Game, bool IsDamaged)> Read(string? account) =>
        GetFileName(account) is { } name ? await folder.ReadAsync(name, Parse) : default;

    /// <summary>The newest save of all accounts.</summary>
    public async Task<(string Account, SaveData Game)?> FindNewest()
    {
        var games = new List<(string Account, SaveData Game)>();
        foreach (var account in Accounts)
            if ((await Read(account)).Game is { } game)
                games.Add((account, game));
        return games.Count == 0 ? null : games.MaxBy(entry => entry.Game.SaveTimestamp.ToUniversalTime());
    }

    public async Task Write(string? account, string game)
    {
        if (GetFileName(account) is { } name)
            await folder.WriteAsync(name, await Task.Run(() => Encrypt(game)));
    }

    /// <summary>Replaces the account's save. The old file is put aside.</summary>
    public async Task Replace(string account, SaveData game)
    {
        if (GetFileName(account) is { } name)
            await folder.MoveToBackupAsync(name, "its account continues with another save");
        await Write(account, JsonSerializer.Default.Serialize(game));
    }

    public Task Delete(string? account) => GetFileName(account) is { } name ? folder.DeleteAsync(name) : Task.CompletedTask;

    /// <summary>Null unless the id is a number, so that it can't lead to another folder.</summary>
    static string? GetFileName(string? account) => int.TryParse(account, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        ? number.ToString(CultureInfo.InvariantCulture) + Suffix
        : null;

    static AdvancedEncryptionModule CreateEncryption(byte[] key) =>
        new(Convert.ToHexString(DeviceKey.Derive(key, "saves", 16)), DeviceKey.Derive(key, "salt of saves", 8));

    byte[] Encrypt(string game) =>
        deviceKey.Use(key => Encoding.UTF8.GetBytes(CreateEncryption(key).EncryptString(RecordChecksum.Append(game))));

    SaveData Parse(byte[] content) => deviceKey.Use(key =>
        JsonSerializer.Default.Salvage<SaveData>(RecordChecksum.VerifyAndRemove(CreateEncryption(key).DecryptString(Encoding.UTF8.GetString(content)))));
}
