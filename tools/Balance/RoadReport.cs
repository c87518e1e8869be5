using System.Collections.Concurrent;
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// The three players of the course, several lives each: how far they come, which stages hold them, and with whom they win. The last is
/// what the road has to expect.
/// </summary>
sealed class RoadReport(ConfigData config)
{
    const int Days = 90, StagesBetweenLooks = 20;

    static readonly (string Name, Func<Player, bool> HasCome)[] moments =
    [
        ("10 minutes", player => player.Time >= 600), ("hour", player => player.Time >= 3600), ("day", player => player.Age >= Habit.Day), ("week", player => player.Age >= 7 * Habit.Day),
        ("month", player => player.Age >= 30 * Habit.Day), ("2 months", player => player.Age >= 60 * Habit.Day), ("3 months", player => player.Age >= Days * Habit.Day),
    ];

    readonly ConcurrentDictionary<Player, List<int>> progress = [];
    readonly ConcurrentDictionary<Player, Dictionary<int, Look>> looks = [];

    public async Task Print(int lives)
    {
        var players = await Course.Live(config, Days, Note, lives);
        foreach (var same in players.GroupBy(player => player.Habit!))
        {
            Console.WriteLine($"== {same.Key.Name} ==");
            Write("stage after " + string.Join(", ", moments.Select((moment, index) => $"{moment.Name} {Spread(same.Select(player => (double)progress[player][index]))}")));
            foreach (var player in same)
                Write($"held by {string.Join(", ", player.Walls.Take(6).Select(wall => Text($"{wall.Stage} ({wall.Duration / 3600:0.0} h)")))}; rounds {string.Join(" ", player.Rounds.Select(round => Text($"{round.Stage}:{round.Duration / 3600:0.0}")))}; nothing worth doing for {Text($"{player.LongestPause.Duration / 60:0.0} min before stage {player.LongestPause.Stage}")}");
            Console.WriteLine("stage   squad  attack  health  special  speed  steps  skills  artefacts: health, attack, special");
            foreach (var stage in same.SelectMany(player => looks[player]).GroupBy(look => look.Key).OrderBy(stage => stage.Key))
                Console.WriteLine($"{stage.Key,5}{string.Concat(Average(stage.Select(look => look.Value)).Select(number => Text($"{number,8:0.0}")))}");
            Console.WriteLine();
        }
    }

    void Note(Player player)
    {
        var stages = progress.GetOrAdd(player, _ => []);
        if (stages.Count < moments.Length && moments[stages.Count].HasCome(player))
            stages.Add(player.Raid.MaxStageIndex + 1);
        var stage = player.Raid.MaxStageIndex / StagesBetweenLooks * StagesBetweenLooks;
        looks.GetOrAdd(player, _ => []).TryAdd(stage, new(player.Squad));
    }

    static IEnumerable<double> Average(IEnumerable<Look> looks)
    {
        var all = looks.Select(look => look.Numbers).ToList();
        return all[0].Select((_, column) => all.Average(numbers => numbers[column]));
    }

    static string Spread(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return sorted.Count == 1 ? Text($"{sorted[0]}") : Text($"{sorted[sorted.Count / 2]} ({sorted[0]} to {sorted[^1]})");
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(string line) => Console.WriteLine(line);

    /// <summary>What a squad is like on average.</summary>
    sealed class Look(IReadOnlyList<IAvatar> squad)
    {
        public double[] Numbers { get; } =
        [
            squad.Count, Of(squad, minion => minion.AttackUpgradeLevel), Of(squad, minion => minion.HealthUpgradeLevel), Of(squad, minion => minion.SpecialUpgradeLevel),
            Of(squad, minion => minion.SpeedUpgradeLevel), Of(squad, minion => minion.EvolutionLevel),
            Of(squad, minion => Level(minion.EvolutionSpecial.EvolutionsSpecial1Idx, minion.EvolutionSpecial.EvolutionSpecial1UpgradeLevel)
                + Level(minion.EvolutionSpecial.EvolutionsSpecial2Idx, minion.EvolutionSpecial.EvolutionSpecial2UpgradeLevel)),
            Of(squad, minion => minion.Artefacts.Sum(artefact => artefact.Health)), Of(squad, minion => minion.Artefacts.Sum(artefact => artefact.Attack)),
            Of(squad, minion => minion.Artefacts.Sum(artefact => artefact.Special)),
        ];

        static double Of(IReadOnlyList<IAvatar> squad, Func<IAvatar, double> number) => squad.Select(number).DefaultIfEmpty().Average();

        static int Level(int skill, int level) => skill < 0 ? 0 : level + 1;
    }
}
