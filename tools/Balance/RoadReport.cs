using System.Collections.Concurrent;
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>How the main road goes for players of different habits, week by week, several lives each.</summary>
sealed class RoadReport(ConfigData config)
{
    const int Weeks = 13;

    /// <summary>Not the seeds with which the road was measured.</summary>
    const int FirstSeed = 100;

    static readonly PlaySchedule[] schedules = [PlaySchedule.Brief, PlaySchedule.HalfHour, PlaySchedule.Daily, PlaySchedule.Weekend];

    static readonly (string Name, Func<Player, bool> HasCome)[] moments =
        [("10 minutes", player => player.Time >= 600), ("hour", player => player.Time >= 3600), ("day", player => player.Age >= PlaySchedule.Day)];

    public async Task Print(int lives)
    {
        var rivals = await Rivals.Meet(config);
        var stories = schedules.SelectMany(schedule => Enumerable.Range(FirstSeed, lives).Select(seed => new Story(new(config, seed, schedule: schedule, rivals: rivals)))).ToList();
        // Longest lives first, and each core takes the next one when it is free.
        Partitioner.Create(stories.OrderByDescending(story => story.Player.Schedule!.PlayADay), EnumerablePartitionerOptions.NoBuffering)
            .AsParallel().ForAll(story => story.Live());
        foreach (var same in stories.GroupBy(story => story.Player.Schedule!))
        {
            Console.WriteLine($"== {same.Key.Name} ==");
            Write($"stage after {string.Join(", ", moments.Select((moment, index) => Text($"{moment.Name} {Spread(same.Select(story => story.Stages[index]))}")))}");
            Console.WriteLine("week   won  crushing  won in arena  stage      resets  level  skills  artefacts");
            for (var week = 0; week < Weeks; week++)
                if (same.Where(story => story.Weeks.Count > week).Select(story => story.Weeks[week]).ToList() is { Count: > 0 } weeks)
                    Write($"{week + 1,4} {Middle(weeks, its => its.Won),5:P0} {Middle(weeks, its => its.Crushing),9:P0} {Middle(weeks, its => its.Arena),13:P0} {Middle(weeks, its => its.Stage),6:0} {Middle(weeks, its => its.Resets),11:0} {Middle(weeks, its => its.Level),6:0} {Middle(weeks, its => its.Skills),7:0.0} {Middle(weeks, its => its.Artefacts),9:P0}");
            var ends = same.Select(story => story.Player.Records.Find(record => record.Stage == config.Raids.MainRaid.Stages.Count) is { Stage: > 0 } ? story.End : double.PositiveInfinity);
            Write($"last stage reached on day {string.Join(", ", ends.Order().Select(end => Text($"{end / PlaySchedule.Day:0}")))}");
            Write($"longest without a new stage, in hours of play: {string.Join(", ", same.Select(story => story.Player.Walls.First()).OrderBy(wall => wall.Duration).Select(wall => Text($"{wall.Duration / 3600:0.0} ({wall.Stage})")))}");
            Write($"longest without anything worth doing, in minutes: {string.Join(", ", same.Select(story => story.Player.LongestPause).OrderBy(pause => pause.Duration).Select(pause => Text($"{pause.Duration / 60:0.0} ({pause.Stage})")))}");
            Console.WriteLine();
        }
    }

    static double Middle(IEnumerable<Week> weeks, Func<Week, double> number) => Middle(weeks.Select(number));

    static double Middle(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
    }

    static string Spread(IEnumerable<int> values)
    {
        var sorted = values.Order().ToList();
        return $"{sorted[sorted.Count / 2]} ({sorted[0]} to {sorted[^1]})";
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));

    /// <summary>The share of fights won, lost without a chance, and won in the arena; and the state at the end of the week.</summary>
    sealed record Week(double Won, double Crushing, double Arena, double Stage, double Resets, double Level, double Skills, double Artefacts);

    sealed class Story(Player player)
    {
        int arenaFights, arenaWins;

        public Player Player => player;

        public List<int> Stages { get; } = [];

        public List<Week> Weeks { get; } = [];

        /// <summary>When the last stage was won, in seconds since the game was first started.</summary>
        public double End { get; private set; }

        public void Live() => player.LiveUntil(() =>
        {
            if (Stages.Count < moments.Length && moments[Stages.Count].HasCome(player))
                Stages.Add(player.Raid.MaxStageIndex + 1);
            if (End == 0 && player.Raid.MaxStageIndex >= player.Raid.StageCount)
                End = player.Age;
            if (player.Age >= (Weeks.Count + 1) * 7 * PlaySchedule.Day)
                Weeks.Add(Look());
            return End > 0 || player.Age >= 7 * RoadReport.Weeks * PlaySchedule.Day;
        });

        Week Look()
        {
            var begin = Weeks.Count * 7 * PlaySchedule.Day;
            var fights = player.RoadFights.Where(fight => fight.Age >= begin).ToList();
            var squad = player.Squad;
            var arena = (player.ArenaWins - arenaWins) / Math.Max(1.0, player.ArenaFights - arenaFights);
            (arenaFights, arenaWins) = (player.ArenaFights, player.ArenaWins);
            return new(
                fights.Count(fight => fight.IsWon) / Math.Max(1.0, fights.Count), fights.Count(fight => fight.IsCrushing) / Math.Max(1.0, fights.Count), arena,
                player.Raid.MaxStageIndex, player.Resets.Count(time => time >= begin), squad.Average(minion => minion.AttackUpgradeLevel),
                squad.Average(minion => minion.EvolutionSpecial.EvolutionSpecial1UpgradeLevel + minion.EvolutionSpecial.EvolutionSpecial2UpgradeLevel),
                squad.Average(minion => minion.Artefacts.Sum(artefact => artefact.Health + artefact.Attack)) / 2);
        }
    }
}
