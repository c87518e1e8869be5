using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Clears the pages of the server's database one by one, as a bad disk would, and starts the game with the rest: once with the player's
/// files, and once without the save, so that the server's copy is needed.
/// </summary>
public static class PageRun
{
    const int PageSize = 4096;
    const int Gold = 123_456_789;

    /// <param name="every">1 for each page, 10 for every tenth.</param>
    /// <param name="tell">Called for each page that held the server's copy of the save.</param>
    /// <returns>Number of pages tried.</returns>
    /// <exception cref="InvalidOperationException">The game didn't start, or account or save were gone.</exception>
    public static async Task<int> Repeat(int every, Action<string> tell)
    {
        var folder = DataFolder.CreateTemporary().Path;
        var whole = Path.Combine(folder, "whole");
        var account = await Play(whole, save: true);
        var data = await File.ReadAllBytesAsync(DatabaseIn(whole));
        var pages = 0;
        for (var page = 0; page < data.Length / PageSize; page += every, pages++)
        {
            if (await PlayWithout(page, hasFile: true) != account)
                throw new InvalidOperationException($"The account or the game was lost with page {page}.");
            if (await PlayWithout(page, hasFile: false) != account)
                tell($"Page {page} contained the server's copy of the game.");
        }
        return pages;

        async Task<(string?, double)> PlayWithout(int page, bool hasFile)
        {
            var part = Path.Combine(folder, "part");
            Copy(whole, part);
            var damaged = data.ToArray();
            damaged.AsSpan(page * PageSize, PageSize).Clear();
            await File.WriteAllBytesAsync(DatabaseIn(part), damaged);
            if (!hasFile)
                File.Delete(Directory.EnumerateFiles(Path.Combine(part, "player"), "*.sav").Single());
            var found = await Play(part, save: false);
            Directory.Delete(part, recursive: true);
            return found;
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
        var found = (game.Account.ID, game.SaveData!.Currency.Gold);
        game.Dispose();
        return found;
    }

    static string DatabaseIn(string folder) => Path.Combine(folder, "server", "server.db");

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
