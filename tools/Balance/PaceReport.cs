using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>How far players come who only fight on the main road, and where it stops them.</summary>
sealed class PaceReport(ConfigData config)
{
    const int PlayerCount = 16;

    static readonly (string Name, double Seconds)[] moments =
    [
        ("2 minutes", 120), ("10 minutes", 600), ("30 minutes", 1800), ("1 hour", 3600), ("a day (3 hours of play)", 3 * 3600),
        ("a week (15 hours)", 15 * 3600),
    ];

    public void Print()
    {
        Write($"Wins against Gerkin: {WinsOfGerkin():P0} without upgrades, {WinsOfGerkin(0):P0} with those that the first gold buys, with all that the player can afford until then {WinsOfGerkin(0, 4):P0}");

        Print("A sensible player", SpendingStrategy.Sensible);
        Print("A player who buys the cheapest upgrades", SpendingStrategy.Cheapest);
        Print("A player who prefers speed", SpendingStrategy.Speed);
    }

    /// <param name="shopping">Stages, from 0, before which the player buys upgrades.</param>
    double WinsOfGerkin(params int[] shopping) => Enumerable.Range(0, 200).AsParallel().Average(seed =>
    {
        var player = new Player(config, seed);
        while (true)
        {
            if (shopping.Contains(player.Raid.CurrentStageIndex))
                player.Spend();
            var isGerkin = player.Raid.CurrentStageIndex == 4;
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
            players.AsParallel().ForAll(player => player.PlayUntil(seconds));
            Tell(name, players);
        }

        var losses = players.SelectMany(player => player.Losses).GroupBy(stage => stage.Key, stage => stage.Value)
            .OrderBy(stage => stage.Key).Select(stage => (Stage: stage.Key, Count: stage.Sum() / (double)PlayerCount)).ToList();
        Write("defeats before a win, for every ten stages", losses.GroupBy(stage => (stage.Stage - 1) / 10)
            .Select(ten => Text($"{ten.Key * 10 + 1}: {ten.Sum(stage => stage.Count):0.#}")));
        Write("stages with four defeats or more",
            losses.Where(stage => stage.Count >= 4).Take(12).Select(stage => Text($"{stage.Stage} ({stage.Count:0.#})")));
        Write("minutes until each evolution", Enumerable.Range(0, 12)
            .Select(index => players.Where(player => player.Evolutions.Count > index).Select(player => player.Evolutions[index] / 60).DefaultIfEmpty().Average())
            .Select(minutes => Text($"{minutes:0}")));
        Write($"in the first two hours at most {players.Average(player => player.LongestRoutine(2 * 3600)) / 60:0} minutes without a new or evolved minion");
        Write("minions in the squads at the end", players.SelectMany(player => player.Squad).GroupBy(minion => minion.Name)
            .OrderByDescending(minion => minion.Count()).Select(minion => Text($"{minion.Key} {minion.Count() / (double)PlayerCount:P0}")));
        var squads = players.Select(player => string.Join(",", player.Squad.Select(minion => minion.ShardId).Order())).Distinct();
        Write($"{squads.Count()} different squads, {players.Average(player => player.Squad.Count(minion => minion.Rarity == Rarity.Epic)):0.#} epic minions in each");
    }

    static void Tell(string name, List<Player> players)
    {
        var stages = players.Select(player => player.Raid.DataStageIndex + 1).Order().ToList();
        var minions = players.SelectMany(player => player.Squad).ToList();
        var fights = players.Sum(player => player.Fights);
        Write($"after {name}: stage {stages[PlayerCount / 2]} ({stages[0]} to {stages[^1]}), {players.Sum(player => player.Losses.Values.Sum()) / (double)fights:P0} of {fights / PlayerCount} fights lost, {players.Sum(player => player.TimeInFights) / fights:0} seconds each, {players.Sum(player => player.Timeouts) / (double)fights:P0} ended by the time limit");
        Write($"    {players.Average(player => player.Purchases.Count):0} upgrades, at most {players.Max(player => player.LongestWait) / 60:0} minutes without one; squad of {minions.Count / (double)PlayerCount:0.#} at attack level {minions.Average(minion => minion.AttackUpgradeLevel):0.#}, {minions.Count(minion => minion.EvolutionLevel > 0) / (double)PlayerCount:0.#} of them evolved");
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));

    static void Write(string title, IEnumerable<string> entries) => Console.WriteLine($"{title}: {string.Join(", ", entries)}");
}
