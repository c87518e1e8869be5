using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Erases one page of the server's database after the other, as a bad disk would, and starts the game each time: once with all files of the
/// player, and once without the save, so that the game needs the server's copy.
/// </summary>
public static class PageRun
{
    const int PageSize = 4096;
    const int Gold = 123_456_789;

    /// <param name="every">1 for all pages, 10 for every tenth.</param>
    /// <param name="report">Called for each page without which the server's copy of the save is lost.</param>
    /// <returns>Number of pages tried.</returns>
    /// <exception cref="InvalidOperationException">The game didn't start, or account or save were gone.</exception>
    public static async Task<int> Repeat(int every, Action<string> report)
    {
        var folder = DataFolder.CreateTemporary().Path;
        var intactFolder = Path.Combine(folder, "intact");
        var account = await Play(intactFolder, save: true);
        var data = await File.ReadAllBytesAsync(GetDatabasePath(intactFolder));
        var pages = 0;
        for (var page = 0; page < data.Length / PageSize; page += every, pages++)
        {
            if (await PlayWithout(page, hasFile: true) != account)
                throw new InvalidOperationException($"The account or the game was lost with page {page}.");
            if (await PlayWithout(page, hasFile: false) != account)
                report($"Page {page} contained the server's copy of the game.");
        }
        return pages;

        async Task<(string?, double)> PlayWithout(int page, bool hasFile)
        {
            var damagedFolder = Path.Combine(folder, "damaged");
            Copy(intactFolder, damagedFolder);
            var damagedData = data.ToArray();
            damagedData.AsSpan(page * PageSize, PageSize).Clear();
            await File.WriteAllBytesAsync(GetDatabasePath(damagedFolder), damagedData);
            if (!hasFile)
                File.Delete(Directory.EnumerateFiles(Path.Combine(damagedFolder, "player"), "*.sav").Single());
            var result = await Play(damagedFolder, save: false);
            Directory.Delete(damagedFolder, recursive: true);
            return result;
        }
    }

    /// <returns>The account and its gold.</returns>
    static async Task<(string? Account, double Gold)> Play(string folder, bool save)
    {
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            IsForOnePlayer = true,
        });
        var game = await WindowlessGame.Start(server.Address, Path.Combine(folder, "player"), server.Restore);
        if (save)
        {
            game.SaveData!.Currency.Gold = Gold;
            await game.Saves.ForceSave();
        }
        var result = (game.Account.ID, game.SaveData!.Currency.Gold);
        game.Dispose();
        return result;
    }

    static string GetDatabasePath(string folder) => Path.Combine(folder, "server", "server.db");

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
