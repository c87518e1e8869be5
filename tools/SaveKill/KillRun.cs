using System.Diagnostics;
using System.Globalization;
using Brindlefog.Server;

namespace SaveKill;

/// <summary>Kills and restarts the games of several players at random moments, and checks that their saves survive.</summary>
public static class KillRun
{
    const int Players = 4;

    /// <param name="times">Number of kills.</param>
    /// <param name="mode">What the players do: "play" or "reset", as on the command line.</param>
    /// <returns>Number of completed saves.</returns>
    /// <exception cref="InvalidOperationException">A completed save was gone or damaged after a kill.</exception>
    public static async Task<long> Repeat(int times, string mode = "play")
    {
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        });
        var remainingKills = times;
        var players = Enumerable.Range(0, Players).Select(async player =>
        {
            var random = new Random(player);
            var last = 0L;
            while (Interlocked.Decrement(ref remainingKills) >= 0)
                last = await PlayUntilKilled(mode, server.Address, Path.Combine(folder, $"player{player}"), last, random.Next(5, 1000));
            return last;
        });
        return (await Task.WhenAll(players)).Sum();
    }

    /// <returns>The number in the last completed save.</returns>
    static async Task<long> PlayUntilKilled(string mode, string server, string folder, long last, int milliseconds)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillRun).Assembly.Location, mode, server, folder])
        {
            RedirectStandardOutput = true,
        })!;
        var first = await ReadNumber(game) ?? throw new InvalidOperationException("The game ended before it was killed.");
        if (first < last)
            throw new InvalidOperationException($"Save {last} was complete, but after the kill the game loaded {first}.");

        var end = Task.Delay(milliseconds).ContinueWith(_ => game.Kill(), TaskScheduler.Default);
        for (last = first; await ReadNumber(game) is { } next; last = next)
        {
        }
        await end;
        await game.WaitForExitAsync();
        return last;
    }

    /// <summary>A line that was cut off by the kill has no end, and a shorter number.</summary>
    static async Task<long?> ReadNumber(Process game) =>
        long.TryParse(await game.StandardOutput.ReadLineAsync(), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
