using System.Globalization;
using Brindlefog.Raids;
using Brindlefog.Shell;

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
            var stages = players.Select(player => player.Raid.DataStageIndex + 1).Order().ToList();
            var squads = players.Select(player => player.Squad).ToList();
            Write($"after {name}: stage {stages[PlayerCount / 2]} ({stages[0]} to {stages[^1]}), "
                + $"squad of {squads.Average(squad => squad.Count):0.#} at attack level {squads.Average(squad => squad.Average(minion => minion.AttackUpgradeLevel)):0.#}, "
                + $"{squads.Average(squad => squad.Count(minion => minion.EvolutionLevel > 0)):0.#} evolved, "
                + $"{players.Average(player => player.Upgrades):0} upgrades");
        }

        var measure = new Road.Measure(config.Avatars);
        Write($"Gerkin is beaten without upgrades in {measure.WinsOf(raids.MainRaid.Stages[4], 5, 0, 200):P0}, with three of each in {measure.WinsOf(raids.MainRaid.Stages[4], 5, 3, 200):P0} of all fights");
        var losses = players.SelectMany(player => player.Losses).GroupBy(stage => stage.Key, stage => stage.Value)
            .ToDictionary(stage => stage.Key, stage => stage.Sum() / (double)PlayerCount);
        Write("losses before a win, by ten stages: " + string.Join("  ", losses.GroupBy(stage => (stage.Key - 1) / 10).OrderBy(ten => ten.Key)
            .Select(ten => $"{ten.Key * 10 + 1}: {ten.Sum(stage => stage.Value):0.#}")));
        var walls = losses.Where(stage => stage.Value >= 4).OrderBy(stage => stage.Key).Take(12).Select(stage => $"{stage.Key} ({stage.Value:0.#})");
        Write($"walls, where a player loses four times or more: {string.Join(", ", walls)}");
        Write("in the squads at the end: " + string.Join(", ", players.SelectMany(player => player.Squad).GroupBy(minion => minion.Name)
            .OrderByDescending(minion => minion.Count()).Select(minion => $"{minion.Key} {minion.Count() / (double)PlayerCount:P0}")));
    }

    static void Write(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    static void Write(string line) => Console.WriteLine(line);
}
