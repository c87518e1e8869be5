using System.Diagnostics;
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Simulates three players for three months. Each should always have something to do now, something that comes soon, something to dream
/// of, and a use for everything earned.
/// </summary>
public sealed class ProgressReport(ConfigData config)
{
    const int Days = 90;

    static readonly PlaySchedule[] schedules = [PlaySchedule.Brief, PlaySchedule.Daily, PlaySchedule.Wandering];

    static readonly (string Name, Func<Player, bool> HasCome)[] moments =
    [
        ("a minute", player => player.Time >= 60), ("ten minutes", player => player.Time >= 600), ("an hour of play", player => player.Time >= 3600),
        ("a day", player => player.Age >= PlaySchedule.Day), ("a week", player => player.Age >= 7 * PlaySchedule.Day), ("a month", player => player.Age >= 30 * PlaySchedule.Day),
        ("three months", player => player.Age >= Days * PlaySchedule.Day),
    ];

    /// <summary>The three players after this many days.</summary>
    /// <param name="lives">Players of each habit, with different random numbers.</param>
    public static async Task<IReadOnlyList<Player>> Live(ConfigData config, int days, Action<Player>? look = null, int lives = 1)
    {
        var rivals = await Rivals.Meet(config);
        var players = Enumerable.Range(1, lives).SelectMany(seed => schedules.Select(schedule => new Player(config, seed, schedule: schedule, rivals: rivals))).ToList();
        players.AsParallel().WithDegreeOfParallelism(players.Count).ForAll(player => player.LiveUntil(() =>
        {
            look?.Invoke(player);
            return player.Age >= days * PlaySchedule.Day;
        }));
        return players;
    }

    public async Task Print()
    {
        var watch = Stopwatch.StartNew();
        var diaries = schedules.ToDictionary(schedule => schedule, _ => new List<string>());
        var open = schedules.ToDictionary(schedule => schedule, _ => moments.ToList());
        var players = await Live(config, Days, player =>
        {
            foreach (var moment in open[player.Schedule!].Where(moment => moment.HasCome(player)).ToList())
            {
                open[player.Schedule!].Remove(moment);
                diaries[player.Schedule!].Add($"after {moment.Name}:\n{new PlayerSummary(player)}");
            }
        });
        foreach (var player in players)
        {
            Console.WriteLine($"== {player.Schedule!.Name} ==");
            diaries[player.Schedule].ForEach(Console.WriteLine);
            PrintRounds(player);
            Console.WriteLine();
        }
        PrintFirsts(players);
        PrintPurses(players);
        PrintRooms(players);
        PrintKinds(players);
        Write($"simulated in {watch.Elapsed.TotalSeconds:0} seconds");
    }

    static void PrintRounds(Player player)
    {
        Console.WriteLine($"round  stage  more gold  hours on the road    hours to the old record  minutes to stage {string.Join("", ResetCycle.Marks.Select(mark => $"{mark,5}"))}");
        foreach (var (index, cycle) in player.ResetCycles.Index())
            Console.WriteLine(Text($"{index + 1,5} {cycle.Stage,6} {cycle.GoldBoost / 100,10:P0} {cycle.Duration / 3600,18:0.0} {cycle.TimeToRecord / 3600,26:0.0}                   ")
                + string.Join("", ResetCycle.Marks.Select(mark => Text($"{cycle.TimeTo(mark) / 60,5:0}"))));
        Write($"longest time without anything worth doing: {player.LongestPause.Duration / 60:0.0} min before stage {player.LongestPause.Stage}; without a new or evolved minion: {player.LongestRoutine(player.Time) / 3600:0.0} h");
        Console.WriteLine($"stages that took longest: {string.Join(", ", player.Walls.Take(6).Select(wall => Text($"{wall.Stage} ({wall.Duration / 3600:0.0} h)")))}");
    }

    static void PrintFirsts(IReadOnlyList<Player> players)
    {
        Console.WriteLine("new things on each day of play, and the longest periods without any");
        foreach (var player in players)
        {
            Console.WriteLine($"{player.Schedule!.Name}: {string.Join(" ", player.Firsts.Days.Select(day => day.Count))}");
            Console.WriteLine($"    nothing new: {string.Join(", ", player.Firsts.Droughts.Take(5).Select(row => $"days {row.First} to {row.Last}"))}; the latest: {string.Join(", ", player.Firsts.Days.TakeLast(30).SelectMany(day => day).TakeLast(12))}");
        }
        Console.WriteLine();
    }

    static void PrintPurses(IReadOnlyList<Player> players)
    {
        Console.WriteLine("earned in all / earned per day of play lately / share spent / left / days of income that are left / longest time without any, in days");
        foreach (var currency in Enum<Currency>.Values)
            Console.WriteLine($"{currency,-16}" + string.Join("  | ", players.Select(player => player.Ledger[currency]).Select(account => Text(
                $"{Fancy(account.Earned),8} {Fancy(account.EarnedADay),7} {(account.Earned > 0 ? account.Spent / account.Earned : 0),5:P0} {Fancy(account.Balance),6} {account.DaysInPurse,5:0.0} {account.LongestDrought,3}"))));
        Console.WriteLine();
        Console.WriteLine("sources of each currency");
        foreach (var currency in Enum<Currency>.Values)
            foreach (var player in players)
                Console.WriteLine($"{(player == players[0] ? $"{currency}" : ""),-16}" + string.Join(", ", player.Ledger[currency].Sources.OrderByDescending(source => source.Value)
                    .Select(source => Text($"{source.Key} {source.Value / player.Ledger[currency].Earned:P0}"))));
        Console.WriteLine();
    }

    static string Fancy(double number) => Stringonicer.MakeFancyNumberString(number);

    static void PrintRooms(IReadOnlyList<Player> players)
    {
        Console.WriteLine("output of each room of the dungeon / share of the income / level");
        foreach (var room in Enum<Building.ProductType>.Values)
            Console.WriteLine($"{room,-16}" + string.Join("  | ", players.Select(player =>
            {
                var amount = player.Harvested.GetValueOrDefault(room);
                Currency? currency = room switch
                {
                    Building.ProductType.Gold => Currency.Gold,
                    Building.ProductType.Diamond => Currency.Diamond,
                    Building.ProductType.Soul => Currency.Soul,
                    Building.ProductType.Portal => Currency.Portal,
                    _ => null,
                };
                var share = currency is { } paid ? Text($"{amount / Math.Max(1, player.Ledger[paid].Earned),5:P0}") : "     ";
                return Text($"{Stringonicer.MakeFancyNumberString(amount),8} {share} {player.Game.Dungeon.Buildings.First(building => building.Product == room).Level,4}");
            })));
        Console.WriteLine();
    }

    static void PrintKinds(IReadOnlyList<Player> players)
    {
        Console.WriteLine("share of the squad for each kind of minion / times that it was sent to work");
        foreach (var faction in Enum<AvatarFaction>.Values.Where(faction => faction is not AvatarFaction.None and not AvatarFaction.All))
            foreach (var type in new[] { AvatarType.Tank, AvatarType.Melee, AvatarType.Ranged })
                Console.WriteLine($"{faction + " " + type,-20}" + string.Join("  | ", players.Select(player => Text(
                    $"{player.Fighters.GetValueOrDefault((faction, type)) / (double)player.Fighters.Values.Sum(),6:P0} {player.Workers.GetValueOrDefault((faction, type)),5}"))));
        Console.WriteLine();
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));
}
