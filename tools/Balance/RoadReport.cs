using System.Collections.Concurrent;
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Shows week by week how players with different schedules do on the main road.</summary>
sealed class RoadReport(ConfigData config)
{
    const int Weeks = 13;

    /// <summary>Differs from the seeds of <see cref="Veterans"/>, whose squads decide how strong the enemies are.</summary>
    const int FirstSeed = 100;

    static readonly PlaySchedule[] schedules = [PlaySchedule.Brief, PlaySchedule.HalfHour, PlaySchedule.Daily, PlaySchedule.Weekend];

    static readonly (string Name, Func<Player, bool> HasCome)[] moments =
        [("10 minutes", player => player.Time >= 600), ("hour", player => player.Time >= 3600), ("day", player => player.Age >= PlaySchedule.Day)];

    /// <param name="count">Number of players for each schedule.</param>
    public async Task Print(int count)
    {
        var rivals = await Rivals.Load(config);
        var histories = schedules.SelectMany(schedule => Enumerable.Range(FirstSeed, count)
            .Select(seed => new PlayerHistory(new(config, seed, schedule: schedule, rivals: rivals)))).ToList();
        // Begin with those who play most, because they take longest. Each core takes the next player when it is free.
        Partitioner.Create(histories.OrderByDescending(history => history.Player.Schedule!.PlayADay), EnumerablePartitionerOptions.NoBuffering)
            .AsParallel().ForAll(history => history.Live());
        foreach (var group in histories.GroupBy(history => history.Player.Schedule!))
            Print(group.Key.Name, [.. group]);
    }

    void Print(string title, List<PlayerHistory> histories)
    {
        Console.WriteLine($"== {title} ==");
        var firstStages = moments.Select((moment, index) => $"{moment.Name} {FormatRange(histories.Select(history => history.Stages[index]))}");
        Console.WriteLine($"stage after {string.Join(", ", firstStages)}");

        Console.WriteLine("week   won  crushing  won in arena  stage      resets  level  skills  artefacts");
        for (var week = 0; week < Weeks; week++)
            if (histories.Where(history => history.Weeks.Count > week).Select(history => history.Weeks[week]).ToList() is { Count: > 0 } weeks)
                PrintWeek(week + 1, weeks);

        var ends = histories.Select(history => history.End > 0 ? history.End : double.PositiveInfinity).Order();
        Console.WriteLine($"last stage reached on day {string.Join(", ", ends.Select(end => Format($"{end / PlaySchedule.Day:0}")))}");
        var walls = histories.Select(history => history.Player.Walls.First()).OrderBy(wall => wall.Duration);
        Console.WriteLine("longest without a new stage, in hours of play: "
            + string.Join(", ", walls.Select(wall => Format($"{wall.Duration / 3600:0.0} ({wall.Stage})"))));
        var pauses = histories.Select(history => history.Player.LongestPause).OrderBy(pause => pause.Duration);
        Console.WriteLine("longest without anything worth doing, in minutes: "
            + string.Join(", ", pauses.Select(pause => Format($"{pause.Duration / 60:0.0} ({pause.Stage})"))));
        Console.WriteLine();
    }

    static void PrintWeek(int number, List<Week> weeks) => Console.WriteLine(
        Format($"{number,4} {Median(weeks, week => week.Won),5:P0} {Median(weeks, week => week.Crushing),9:P0} ")
        + Format($"{Median(weeks, week => week.Arena),13:P0} {Median(weeks, week => week.Stage),6:0} {Median(weeks, week => week.Resets),11:0} ")
        + Format($"{Median(weeks, week => week.Level),6:0} {Median(weeks, week => week.Skills),7:0.0} {Median(weeks, week => week.Artefacts),9:P0}"));

    static double Median(IEnumerable<Week> weeks, Func<Week, double> getValue) => Median(weeks.Select(getValue));

    static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
    }

    /// <summary>The median, the lowest and the highest value.</summary>
    static string FormatRange(IEnumerable<int> values)
    {
        var sorted = values.Order().ToList();
        return $"{sorted[sorted.Count / 2]} ({sorted[0]} to {sorted[^1]})";
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    /// <summary>A week of a player, and his state at its end.</summary>
    /// <param name="Won">Fraction of the fights on the main road.</param>
    /// <param name="Crushing">Fraction of the fights on the main road that the player lost without a chance.</param>
    /// <param name="Arena">Fraction of the arena fights that the player won.</param>
    /// <param name="Artefacts">By how much artefacts improve health and attack, on average.</param>
    sealed record Week(double Won, double Crushing, double Arena, double Stage, double Resets, double Level, double Skills, double Artefacts);

    sealed class PlayerHistory(Player player)
    {
        int arenaFights, arenaWins;

        public Player Player => player;

        /// <summary>The next stage at each of the <see cref="moments"/>.</summary>
        public List<int> Stages { get; } = [];

        public List<Week> Weeks { get; } = [];

        /// <summary>When the last stage was won, in seconds since the game was first started. 0 if it wasn't.</summary>
        public double End { get; private set; }

        public void Live() => player.LiveUntil(() =>
        {
            if (Stages.Count < moments.Length && moments[Stages.Count].HasCome(player))
                Stages.Add(player.Raid.MaxStageIndex + 1);
            if (End == 0 && player.Raid.MaxStageIndex >= player.Raid.StageCount)
                End = player.Age;
            if (player.Age >= (Weeks.Count + 1) * 7 * PlaySchedule.Day)
                Weeks.Add(EndWeek());
            return End > 0 || player.Age >= 7 * RoadReport.Weeks * PlaySchedule.Day;
        });

        Week EndWeek()
        {
            var begin = Weeks.Count * 7 * PlaySchedule.Day;
            var fights = player.RoadFights.Where(fight => fight.Age >= begin).ToList();
            var squad = player.Squad;
            var arena = (player.ArenaWins - arenaWins) / Math.Max(1.0, player.ArenaFights - arenaFights);
            (arenaFights, arenaWins) = (player.ArenaFights, player.ArenaWins);
            return new(
                Won: fights.Count(fight => fight.IsWon) / Math.Max(1.0, fights.Count),
                Crushing: fights.Count(fight => fight.IsCrushing) / Math.Max(1.0, fights.Count),
                Arena: arena,
                Stage: player.Raid.MaxStageIndex,
                Resets: player.Resets.Count(time => time >= begin),
                Level: squad.Average(minion => minion.AttackUpgradeLevel),
                Skills: squad.Average(minion =>
                    minion.EvolutionSpecial.EvolutionSpecial1UpgradeLevel + minion.EvolutionSpecial.EvolutionSpecial2UpgradeLevel),
                Artefacts: squad.Average(minion => minion.Artefacts.Sum(artefact => artefact.Health + artefact.Attack)) / 2);
        }
    }
}
