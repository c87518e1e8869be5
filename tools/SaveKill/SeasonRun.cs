using System.Diagnostics;
using Brindlefog.Server;

namespace SaveKill;

/// <summary>
/// Ends one arena season after the other while the real program runs, and kills it at each step of the change: before the server gets a
/// request, and before the program gets the answer. After a restart it must finish the change, with one reward.
/// </summary>
/// <param name="program">The built program, with its window.</param>
sealed class SeasonRun(string program, Action<string> tell)
{
    /// <summary>The clock is set to this time before the end of a season.</summary>
    static readonly TimeSpan before = TimeSpan.FromSeconds(12);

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
            var fought = await Fight(server.Address, player, kills % 2 == 0 ? 5000 : 3);
            var end = release + (fought.Season + 1) * fought.Length;
            time.Set(end - before);

            var (left, hasBegun, isKilled) = (kills, false, false);
            string? last = null;
            var game = Start(proxy.Address);
            proxy.Tell = (question, isAnswer) =>
            {
                hasBegun |= time.GetUtcNow() > end && question.Contains("ranked", StringComparison.Ordinal);
                if (!hasBegun || isKilled || left-- > 0)
                    return;
                (isKilled, last) = (true, $"{question}, {(isAnswer ? "answered" : "asked")}");
                game.Kill();
            };
            var isSettled = await Settle(player, fought, () => isKilled);
            await End(game);
            proxy.Tell = (_, _) => { };
            if (isKilled)
            {
                game = Start(proxy.Address);
                isSettled = await Settle(player, fought, () => false);
                await End(game);
            }
            if (!isSettled)
                throw new InvalidOperationException($"The change of seasons wasn't completed after {last}.");
            tell($"{last ?? "never killed"}: {await Check(server.Address, player, fought)}");
            if (!isKilled)
                return kills;
        }
    }

    /// <summary>Gives the player this many points in the arena.</summary>
    async Task<Fought> Fight(string server, DataFolder player, float score)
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

    /// <summary>Waits until the file holds the new season.</summary>
    static async Task<bool> Settle(DataFolder player, Fought fought, Func<bool> isKilled)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < timeout && !isKilled(); await Task.Delay(300))
        {
            if (await Read(player) is not { } save || save.PublicGame.LastActiveArenaSeason != fought.Season + 1)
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

    async Task<string> Check(string server, DataFolder player, Fought fought)
    {
        var game = await WindowlessGame.Start(server, player.Path);
        var save = game.SaveData!;
        var stands = await game.Backend.GetOwnRankedLeaderboardEntry(GameTime.ReleaseDate + (fought.Season + 1) * fought.Length);
        game.Dispose();
        var result = save.Arena.LeagueFinishInfo ?? throw new InvalidOperationException("The season has no result.");
        if ((result.SeasonId, result.LastLeague, result.NextLeague) != (fought.Season, fought.League, fought.NextLeague) || (stands.League, stands.Score) != (fought.NextLeague, 0))
            throw new InvalidOperationException($"{fought} became {result}; on the server: league {stands.League}, {stands.Score} points.");

        // Results aren't looked at here, so each new one grants the reward of the last.
        var paid = save.Rewards.CurrencyRewards.Sum(bundle => bundle.Diamonds);
        if (paid != prizes.Sum())
            throw new InvalidOperationException($"{prizes.Count} seasons paid {paid} diamonds instead of {prizes.Sum()}.");
        prizes.Add((int)(result.Reward?.RewardConfig.CurrencyBoni.Sum(bonus => bonus.TotalAmount) ?? 0));
        return $"from league {Arena.GetLeagueDisplayNumber(result.LastLeague)} to {Arena.GetLeagueDisplayNumber(result.NextLeague)}, {prizes.Count - 1} prizes paid";
    }

    sealed record Fought(int Season, int League, TimeSpan Length, int NextLeague);
}
