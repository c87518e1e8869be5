/*
 * Simulates players on several threads and prints averages to the console. Print first plays 200
 * seeds in each of three variants up to the first fight at one early stage, then runs the same 16
 * seeds under three spending strategies. Those players are kept from one moment to the next, so
 * each line printed by PrintMoment describes the same games further on, and the summaries after
 * the loop cover everything up to the last moment. Numbers go through Format to look alike on
 * every machine.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Shows how far players get who only fight on the main road, and where they get stuck.</summary>
sealed class PaceReport(ConfigData config)
{
    const int PlayerCount = 16, GerkinStageIndex = 4;

    /// <summary>
    /// Seconds are totals since the start, not steps, and must ascend because the same players play
    /// on from one moment to the next.
    /// </summary>
    static readonly (string Name, double Seconds)[] moments =
    [
        ("2 minutes", 120), ("10 minutes", 600), ("30 minutes", 1800), ("1 hour", 3600), ("a day (3 hours of play)", 3 * 3600),
        ("a week (15 hours)", 15 * 3600),
    ];

    public void Print()
    {
        // All three calls use seeds 0 to 199, so only the spending differs between them. Without
        // arguments the player never spends.
        WriteLine($"Wins against Gerkin: {FightGerkin():P0} without upgrades, {FightGerkin(0):P0} with those that the first gold buys");
        WriteLine($"    and {FightGerkin(0, GerkinStageIndex):P0} with all that the player can afford by then");

        Print("A sensible player", SpendingStrategy.Sensible);
        Print("A player who buys the cheapest upgrades", SpendingStrategy.Cheapest);
        Print("A player who prefers speed", SpendingStrategy.Speed);
    }

    /// <param name="stagesToSpend">The player buys upgrades before these stages, counted from 0.</param>
    /// <returns>The fraction of new players who win their first fight against Gerkin.</returns>
    double FightGerkin(params int[] stagesToSpend) => Enumerable.Range(0, 200).AsParallel().Average(seed =>
    {
        var player = new Player(config, seed);
        while (true)
        {
            if (stagesToSpend.Contains(player.Raid.CurrentStageIndex))
                player.Spend();
            // Read before the fight, because a win can move the player to another stage. Defeats
            // at earlier stages just lead to another round of the loop.
            var isGerkin = player.Raid.CurrentStageIndex == GerkinStageIndex;
            var isWon = player.Fight();
            if (isGerkin)
                return isWon ? 1.0 : 0;
        }
    });

    void Print(string title, SpendingStrategy strategy)
    {
        Console.WriteLine();
        Console.WriteLine($"{title}:");
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, seed, strategy)).ToList();
        foreach (var (name, seconds) in moments)
        {
            // ForAll returns only when all players have reached the moment, so PrintMoment reads
            // them while nothing changes them.
            players.AsParallel().ForAll(player => player.PlayUntil(seconds));
            PrintMoment(name, players);
        }

        // Averages over all players, even those without a defeat at the stage: 8 defeats in total
        // count as 0.5.
        var losses = players.SelectMany(player => player.Losses).GroupBy(stage => stage.Key, stage => stage.Value)
            .OrderBy(stage => stage.Key).Select(stage => (Stage: stage.Key, Count: stage.Sum() / (double)PlayerCount)).ToList();
        // Stages count from 1 here, so 11 to 20 all give 1 after the integer division and appear
        // under "11".
        WriteLine("defeats before a win, for every ten stages", losses.GroupBy(stage => (stage.Stage - 1) / 10)
            .Select(ten => Format($"{ten.Key * 10 + 1}: {ten.Sum(stage => stage.Count):0.#}")));
        // Shows the first twelve in stage order, not the twelve hardest.
        WriteLine("stages with four defeats or more",
            losses.Where(stage => stage.Count >= 4).Take(12).Select(stage => Format($"{stage.Stage} ({stage.Count:0.#})")));
        // Averages only players who got that far, so a later evolution can show a smaller number
        // than an earlier one. 0 means that nobody got there.
        WriteLine("minutes until each evolution", Enumerable.Range(0, 12)
            .Select(index => players.Where(player => player.EvolutionTimes.Count > index)
                .Select(player => player.EvolutionTimes[index] / 60).DefaultIfEmpty().Average())
            .Select(minutes => Format($"{minutes:0}")));
        var longestRoutine = players.Average(player => player.LongestRoutine(2 * 3600));
        WriteLine($"in the first two hours at most {longestRoutine / 60:0} minutes without a new or evolved minion");
        WriteLine("minions in the squads at the end", players.SelectMany(player => player.Squad).GroupBy(minion => minion.Name)
            .OrderByDescending(minion => minion.Count()).Select(minion => Format($"{minion.Key} {minion.Count() / (double)PlayerCount:P0}")));
        // Sorts the ids so that squads with the same minions in another order count as one.
        var squads = players.Select(player => string.Join(",", player.Squad.Select(minion => minion.ShardId).Order())).Distinct();
        var epicMinions = players.Average(player => player.Squad.Count(minion => minion.Rarity == Rarity.Epic));
        WriteLine($"{squads.Count()} different squads, {epicMinions:0.#} epic minions in each");
    }

    static void PrintMoment(string name, List<Player> players)
    {
        // Sorted for the indexes below: with 16 players, index 8 is the upper of the two middle
        // values.
        var stages = players.Select(player => player.Raid.DataStageIndex + 1).Order().ToList();
        var minions = players.SelectMany(player => player.Squad).ToList();
        // A double, so that the divisions below keep their fractions.
        double fights = players.Sum(player => player.Fights);
        var losses = players.Sum(player => player.Losses.Values.Sum());
        Console.WriteLine(
            Format($"after {name}: stage {stages[PlayerCount / 2]} ({stages[0]} to {stages[^1]}), ")
            + Format($"{losses / fights:P0} of {Math.Floor(fights / PlayerCount)} fights lost, ")
            + Format($"{players.Sum(player => player.TimeInFights) / fights:0} seconds each, ")
            + Format($"{players.Sum(player => player.Timeouts) / fights:P0} ended by the time limit"));
        Console.WriteLine(
            Format($"    {players.Average(player => player.PurchaseTimes.Count):0} upgrades, ")
            + Format($"at most {players.Max(player => player.LongestWait) / 60:0} minutes without one; ")
            + Format($"squad of {minions.Count / (double)PlayerCount:0.#} ")
            + Format($"at attack level {minions.Average(minion => minion.AttackUpgradeLevel):0.#}, ")
            + Format($"{minions.Count(minion => minion.EvolutionLevel > 0) / (double)PlayerCount:0.#} of them evolved"));
    }

    /// <summary>
    /// Takes a FormattableString because a plain interpolated string would already be formatted in
    /// the current culture. Joining two with + also makes a plain string, hence one call for each
    /// piece.
    /// </summary>
    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void WriteLine(FormattableString line) => Console.WriteLine(Format(line));

    static void WriteLine(string title, IEnumerable<string> entries) => Console.WriteLine($"{title}: {string.Join(", ", entries)}");
}
