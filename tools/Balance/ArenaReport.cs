/*
 * Simulates players who follow a daily schedule and measures them against arena squads of every
 * league. Print takes the first and last squads of each league as the weak and the strong
 * opponents, then moves the same players on from one moment to the next. Each printed line
 * therefore continues the lives of the line before.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>How players do in the arena against the neighbours of a real server.</summary>
sealed class ArenaReport(ConfigData config)
{
    const int Fights = 60;

    /// <summary>
    /// Must stay in ascending order, because the same players live on from one moment to the next.
    /// </summary>
    static readonly (string Name, int Days)[] moments =
        [("newcomer", 0), ("a week", 7), ("2 weeks", 14), ("3 weeks", 21), ("a month", 30), ("6 weeks", 42), ("2 months", 60)];

    /// <summary>
    /// Needs at least one player, since an average over nobody throws.
    /// </summary>
    public async Task Print(int players)
    {
        var rivals = await Rivals.Load(config);
        var squads = rivals.Leagues.Index().SelectMany(league => new[]
        {
            (Name: $"{Arena.GetLeagueDisplayNumber(league.Index)} weak", Squads: league.Item.Squads[0]),
            (Name: $"{Arena.GetLeagueDisplayNumber(league.Index)} strong", Squads: league.Item.Squads[^1]),
        }).ToList();
        Console.WriteLine("Time played, fights won since the line above, and chances against the weakest and the strongest squads of each league: "
            + string.Join(" ", squads.Select(squad => $"{squad.Name,8}")));
        // ToList keeps one set of players. A lazy sequence would create new ones at each use and
        // lose their progress.
        var all = Enumerable.Range(1, players).Select(seed => new Player(config, seed, schedule: PlaySchedule.Daily, rivals: rivals)).ToList();
        var (fights, wins) = (0, 0);
        foreach (var (name, days) in moments)
        {
            // The first moment is when the arena opens. Players who have just reset are measured when their squad has upgrades again.
            all.AsParallel().ForAll(player => player.LiveUntil(() =>
                player.Age >= days * PlaySchedule.Day && player.Game.MapUnlocks.IsArenaUnlocked && player.HasUpgradedSquad));
            // Adding 1 after the whole-number division leaves nobody without a fight: 16 players
            // get 60 / 16 + 1 = 4 each, 100 players get 1 each.
            var chances = squads.ConvertAll(squad => all.AsParallel().Average(player => player.GetWinRate(squad.Squads, Fights / players + 1)));
            // The players' counters run on, so the totals of the previous line are subtracted: 130
            // fights after 100 make 30 new ones.
            var (newFights, newWins) = (all.Sum(player => player.ArenaFights) - fights, all.Sum(player => player.ArenaWins) - wins);
            (fights, wins) = (fights + newFights, wins + newWins);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{name,8}, day {all.Average(player => player.Age) / PlaySchedule.Day,4:0.0}, stage {all.Average(player => player.Raid.MaxStageIndex),3:0}, "
                + $"level {all.Average(player => player.Squad.Average(minion => minion.AttackUpgradeLevel)),3:0}, "
                + $"in league {all.Average(player => Arena.GetLeagueDisplayNumber(player.League)):0.0}: {newWins,4} of {newFights,4}; "
                + $"{string.Join(" ", chances.Select(chance => $"{chance,8:P0}"))}"));
        }
    }
}
