using System.Globalization;
using Brindlefog.Server;

namespace Brindlefog.Balance;

/// <summary>How players do in the arena against the neighbours of a real server, in the middle of a season.</summary>
sealed class ArenaReport(ConfigData config)
{
    const int Patience = 6, Fights = 60, AtOnce = 20;

    /// <summary>Whoever wins more often climbs, one league a week at most.</summary>
    const double EnoughToClimb = .55;

    static readonly (string Who, int Days, int Seasons)[] moments = [("a day", 1, 0), ("newcomer", 0, 0), ("a week", 7, 0), ("a month", 30, 3)];

    /// <param name="players">Of each age.</param>
    public async Task Print(int players)
    {
        var folder = Directory.CreateTempSubdirectory("brindlefog-arena-");
        await using (var server = await GameServer.Start(new()
        {
            DataFolder = folder.FullName, ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        }))
        {
            var backend = new PalomirBackend(server.Address);
            var account = await backend.CreateUser("en");
            await backend.Login(account.Id!, account.Pin!);
            var season = GameTime.ReleaseDate.AddSeconds(Math.Floor((DateTime.UtcNow - GameTime.ReleaseDate).TotalSeconds / config.Arena.EventInterval) * config.Arena.EventInterval);
            // Who has no points meets the weakest of a league, who has very many the strongest.
            var leagues = new List<(string Name, List<PublicGameData> Squads)>();
            for (var league = 0; league <= Arena.HighestLeague; league++)
                foreach (var (end, score) in new[] { ("first", 0f), ("last", 9999f) })
                {
                    await backend.UpdateOwnRankedLeaderboardScore(season, league, score);
                    var answer = await backend.GetRankedLeaderboardOpponents(season, league, AtOnce);
                    leagues.Add(($"{Arena.GetLeagueDisplayNumber(league)} {end}", [.. answer.Opponents.Select(opponent => opponent.PublicGameData)]));
                }

            Console.WriteLine($"wins against the weakest and the strongest of each league: {string.Join(" ", leagues.Select(league => $"{league.Name,8}"))}");
            foreach (var (who, days, seasons) in moments)
            {
                var all = Enumerable.Range(1, players).Select(seed => new Player(config, seed, hasNights: true)).ToList();
                all.AsParallel().ForAll(player =>
                {
                    // From the moment when the arena opens.
                    while (days == 0 && player.Raid.MaxStageIndex < config.Map.UnlockLevelArena)
                        player.PlayUntil(player.Time + 600);
                    if (days == 0)
                        return;
                    // Nobody goes to the arena on the day of a reset.
                    player.PlayOnUntil((days - 1) * Player.Evening, Patience);
                    player.PlayUntil(days * Player.Evening);
                });
                var wins = leagues.ConvertAll(league => all.AsParallel().Average(player => player.WinsAgainst(league.Squads, Fights / players + 1)));
                var climbed = 0;
                while (climbed < seasons && WinsIn(climbed) >= EnoughToClimb)
                    climbed++;
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{who,8}, stage {all.Average(player => player.Raid.MaxStageIndex),3:0}, level {all.Average(player => player.Squad.Average(minion => minion.AttackUpgradeLevel)),3:0}: {string.Join(" ", wins.Select(share => $"{share,8:P0}"))}; in league {Arena.GetLeagueDisplayNumber(climbed)}: {WinsIn(climbed):P0}"));

                double WinsIn(int league) => (wins[2 * league] + wins[2 * league + 1]) / 2;
            }
        }
        folder.Delete(recursive: true);
    }
}
