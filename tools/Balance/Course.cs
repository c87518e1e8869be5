using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>How far players come, and where the road stops them.</summary>
sealed class Course(ConfigData config, RaidsConfig raids)
{
    const int PlayerCount = 16;

    static readonly (string Name, double Seconds)[] moments =
    [
        ("2 minutes", 120), ("10 minutes", 600), ("30 minutes", 1800), ("1 hour", 3600), ("a day (3 hours of play)", 3 * 3600),
        ("a week (15 hours)", 15 * 3600),
    ];

    public void Print()
    {
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, raids, seed)).ToList();
        foreach (var (name, seconds) in moments)
        {
            players.AsParallel().WithDegreeOfParallelism(8).ForAll(player => player.PlayUntil(seconds));
            Tell(name, players);
        }

        var stageFive = raids.MainRaid.Stages[4];
        var measure = new Measure(config.Avatars);
        Write($"Gerkin is beaten without upgrades in {measure.WinsOf(stageFive, 5, 0, 200):P0} of all fights, after three of each in {measure.WinsOf(stageFive, 5, 3, 200):P0}");

        var losses = players.SelectMany(player => player.Losses).GroupBy(stage => stage.Key, stage => stage.Value)
            .OrderBy(stage => stage.Key).Select(stage => (Stage: stage.Key, Count: stage.Sum() / (double)PlayerCount)).ToList();
        Write("losses before a win, by ten stages", losses.GroupBy(stage => (stage.Stage - 1) / 10)
            .Select(ten => Text($"{ten.Key * 10 + 1}: {ten.Sum(stage => stage.Count):0.#}")));
        Write("walls, where a player loses four times or more",
            losses.Where(stage => stage.Count >= 4).Take(12).Select(stage => Text($"{stage.Stage} ({stage.Count:0.#})")));
        Write("in the squads at the end", players.SelectMany(player => player.Squad).GroupBy(minion => minion.Name)
            .OrderByDescending(minion => minion.Count()).Select(minion => Text($"{minion.Key} {minion.Count() / (double)PlayerCount:P0}")));
    }

    static void Tell(string name, List<Player> players)
    {
        var stages = players.Select(player => player.Raid.DataStageIndex + 1).Order().ToList();
        var minions = players.SelectMany(player => player.Squad).ToList();
        Write($"after {name}: stage {stages[PlayerCount / 2]} ({stages[0]} to {stages[^1]})");
        Write($"    {players.Average(player => player.Purchases.Count):0} upgrades, at most {players.Max(player => player.LongestWait) / 60:0} minutes without one");
        Write($"    {players.Average(player => player.Fights):0} fights of {players.Sum(player => player.TimeInFights) / players.Sum(player => player.Fights):0} seconds, {players.Sum(player => player.Timeouts) / (double)players.Sum(player => player.Fights):P0} ended by the clock");
        Write($"    squad of {minions.Count / (double)PlayerCount:0.#} at attack level {minions.Average(minion => minion.AttackUpgradeLevel):0.#}, {minions.Count(minion => minion.EvolutionLevel > 0) / (double)PlayerCount:0.#} of them evolved");
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));

    static void Write(string title, IEnumerable<string> entries) => Console.WriteLine($"{title}: {string.Join(", ", entries)}");
}
