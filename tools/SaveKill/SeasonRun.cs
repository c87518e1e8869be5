using System.Diagnostics;
using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Ends one arena season after the other while the real program runs, and kills it each time at a later step: before the server gets a
/// request, or before the program gets the response. After a restart the program must complete the change of seasons, and pay one reward.
/// </summary>
/// <param name="program">The path of the built program, which opens a window.</param>
/// <param name="report">Called after each season.</param>
sealed class SeasonRun(string program, Action<string> report)
{
    /// <summary>The program starts this long before the end of a season.</summary>
    static readonly TimeSpan timeBeforeEnd = TimeSpan.FromSeconds(12);

    static readonly TimeSpan timeout = TimeSpan.FromMinutes(3);

    readonly string folder = DataFolder.CreateTemporary().Path;
    readonly OffsetClock time = new();
    readonly List<int> prizes = [];

    /// <returns>How often the program was killed.</returns>
    /// <exception cref="InvalidOperationException">A season was lost or counted twice.</exception>
    public async Task<int> KillEachStep()
    {
        var release = new DateTimeOffset(GameTime.ReleaseDate);
        time.Set(release + TimeSpan.FromDays(1000));
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            Time = time,
        });
        using var proxy = new ObservingProxy(server.Address);
        var player = new DataFolder(Path.Combine(folder, "Servers", proxy.Address["http://".Length..].Replace(':', '_')));
        for (var kills = 0; ; kills++)
        {
            // Promoted with very many points, demoted with hardly any.
            var season = await Fight(server.Address, player, kills % 2 == 0 ? 5000 : 3);
            var end = release + (season.Number + 1) * season.Length;
            time.Set(end - timeBeforeEnd);

            var (remainingSteps, hasBegun, isKilled) = (kills, false, false);
            string? lastStep = null;
            var game = Start(proxy.Address);
            proxy.MessageReceived = (request, isResponse) =>
            {
                hasBegun |= time.GetUtcNow() > end && request.Contains("ranked", StringComparison.Ordinal);
                if (!hasBegun || isKilled || remainingSteps-- > 0)
                    return;
                (isKilled, lastStep) = (true, $"{(isResponse ? "response to " : "")}{request}");
                game.Kill();
            };
            var isCompleted = await WaitForNextSeason(player, season, () => isKilled);
            await End(game);
            proxy.MessageReceived = (_, _) => { };
            if (isKilled)
            {
                game = Start(proxy.Address);
                isCompleted = await WaitForNextSeason(player, season, () => false);
                await End(game);
            }
            if (!isCompleted)
                throw new InvalidOperationException($"Killed before: {lastStep ?? "never"}. The change of seasons wasn't completed after a restart.");
            report($"Killed before: {lastStep ?? "never"}. {await Check(server.Address, player, season)}");
            if (!isKilled)
                return kills;
        }
    }

    /// <summary>Gives the player this many points in the current season.</summary>
    async Task<PlayedSeason> Fight(string server, DataFolder player, float score)
    {
        var game = await WindowlessGame.Start(server, player.Path);
        var (config, save) = (game.ConfigData!.Arena, game.SaveData!);
        if (save.Starts == 0)
        {
            using var features = new Features(game.ConfigData, save, FeatureDependencies.Offline(new Views()));
            features.GiveStartingItems();
            features.Raids.MainRaid.SkipTo(game.ConfigData.Map.UnlockLevelArena);
            // Nothing is saved during the tutorial.
            (save.Starts, save.Tutorial.IsComplete) = (1, true);
            save.Tutorial.StepsCompleted.AddRange(features.Tutorial.Steps.Select(step => step.Index.Step).Distinct());
        }
        var length = TimeSpan.FromSeconds(config.EventInterval);
        var season = (int)((game.GameTime.Now - GameTime.ReleaseDate) / length);
        var start = GameTime.ReleaseDate + season * length;
        var league = Math.Max(0, (await game.Backend.GetOwnRankedLeaderboardEntry(start)).League);
        if (!(await game.Backend.UpdateOwnRankedLeaderboardScore(start, league, score)).IsSuccess)
            throw new InvalidOperationException("The server doesn't accept the score.");
        (save.Arena.Score, save.PublicGame.LastActiveArenaSeason) = (score, season);
        await game.Saves.ForceSave();
        game.Dispose();
        return new(season, league, length, score > 100 ? Math.Min(league + 1, Arena.HighestLeague) : Math.Max(0, league - 1));
    }

    Process Start(string server) => Process.Start(new ProcessStartInfo("dotnet", [program, "--server", server, "--data", folder])
    {
        RedirectStandardOutput = true, RedirectStandardError = true,
    })!;

    static async Task End(Process game)
    {
        game.Kill();
        await game.WaitForExitAsync();
        game.Dispose();
    }

    /// <summary>Waits until the save has the new season.</summary>
    /// <returns>False if the program was killed, or the time was up.</returns>
    static async Task<bool> WaitForNextSeason(DataFolder player, PlayedSeason season, Func<bool> isKilled)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < timeout && !isKilled(); await Task.Delay(300))
        {
            if (await Read(player) is not { } save || save.PublicGame.LastActiveArenaSeason != season.Number + 1)
                continue;
            // The server's copy follows a little later.
            await Task.Delay(2000);
            return true;
        }
        return false;
    }

    static async Task<SaveData?> Read(DataFolder player)
    {
        var files = new SaveFiles(player, new DeviceKey(player));
        return (await files.Read(files.Accounts[0])).Game;
    }

    async Task<string> Check(string server, DataFolder player, PlayedSeason season)
    {
        var game = await WindowlessGame.Start(server, player.Path);
        var save = game.SaveData!;
        var entry = await game.Backend.GetOwnRankedLeaderboardEntry(GameTime.ReleaseDate + (season.Number + 1) * season.Length);
        game.Dispose();
        var result = save.Arena.LeagueFinishInfo ?? throw new InvalidOperationException("The season has no result.");
        if ((result.SeasonId, result.LastLeague, result.NextLeague) != (season.Number, season.League, season.NextLeague)
            || (entry.League, entry.Score) != (season.NextLeague, 0))
            throw new InvalidOperationException($"{season} became {result}; on the server: league {entry.League}, {entry.Score} points.");

        // The player never looks at the result, so the next season grants its reward.
        var paid = save.Rewards.CurrencyRewards.Sum(bundle => bundle.Diamonds);
        if (paid != prizes.Sum())
            throw new InvalidOperationException($"{prizes.Count} seasons paid {paid} diamonds instead of {prizes.Sum()}.");
        prizes.Add((int)(result.Reward?.RewardConfig.CurrencyBoni.Sum(bonus => bonus.TotalAmount) ?? 0));
        return $"From league {Arena.GetLeagueDisplayNumber(result.LastLeague)} to {Arena.GetLeagueDisplayNumber(result.NextLeague)}, {prizes.Count - 1} prizes paid";
    }

    sealed record PlayedSeason(int Number, int League, TimeSpan Length, int NextLeague);
}
