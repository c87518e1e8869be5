/*
 * Live creates a player for each schedule and seed and plays all of them in parallel, calling an
 * observer between their actions. Print uses it with one player per schedule and an observer that
 * writes a diary entry whenever a moment such as the first week has come. After the simulation it
 * prints the diaries, then tables that compare the players. Their columns follow the order of the
 * schedules.
 */
using System.Diagnostics;
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Simulates three players for three months. Each should always have something to do now, something to wait for, a distant goal, and a use
/// for everything earned.
/// </summary>
public sealed class ProgressReport(ConfigData config)
{
    /// <summary>
    /// Sets both the length of the simulation and the last of the moments, which have to agree for
    /// the last diary entry to be written.
    /// </summary>
    const int Days = 90;

    /// <summary>
    /// Also used as dictionary keys in Print, so no schedule may occur twice.
    /// </summary>
    static readonly PlaySchedule[] schedules = [PlaySchedule.Brief, PlaySchedule.Daily, PlaySchedule.Wandering];

    /// <summary>
    /// The first three count seconds of play, the others seconds since the start, breaks included.
    /// Both clocks only move forward, so a moment that has come stays true until the next check.
    /// </summary>
    static readonly (string Name, Func<Player, bool> HasCome)[] moments =
    [
        ("a minute", player => player.Time >= 60),
        ("ten minutes", player => player.Time >= 600),
        ("an hour of play", player => player.Time >= 3600),
        ("a day", player => player.Age >= PlaySchedule.Day),
        ("a week", player => player.Age >= 7 * PlaySchedule.Day),
        ("a month", player => player.Age >= 30 * PlaySchedule.Day),
        ("three months", player => player.Age >= Days * PlaySchedule.Day),
    ];

    /// <summary>Simulates the players for this many days.</summary>
    /// <param name="observe">Called for a player after each of his actions, on several threads.</param>
    /// <param name="lives">Number of players for each schedule, with different random numbers.</param>
    public static async Task<IReadOnlyList<Player>> Live(ConfigData config, int days, Action<Player>? observe = null, int lives = 1)
    {
        // Loaded once and shared by all players, who run on several threads.
        var rivals = await Rivals.Load(config);
        // The order is all schedules with seed 1, then all with seed 2, and so on. ToList is
        // essential: a lazy query would create new players each time it's read, and the caller
        // would get some who have never played.
        var players = Enumerable.Range(1, lives)
            .SelectMany(seed => schedules.Select(schedule => new Player(config, seed, schedule: schedule, rivals: rivals))).ToList();
        // Allows a thread for each player, so that a long life doesn't hold up others. PLINQ
        // accepts a degree from 1 to 512, which limits three schedules to 170 lives and rules out
        // 0.
        players.AsParallel().WithDegreeOfParallelism(players.Count).ForAll(player => player.LiveUntil(() =>
        {
            // Comes before the check of the age, so the observer also sees the state in which the
            // simulation ends. The first call happens before the player has done anything.
            observe?.Invoke(player);
            return player.Age >= days * PlaySchedule.Day;
        }));
        return players;
    }

    public async Task Print()
    {
        var watch = Stopwatch.StartNew();
        // The players write to these lists from different threads without a lock. That works
        // because there is one player per schedule, and the dictionaries themselves don't change.
        // More than one life would break it.
        var diaries = schedules.ToDictionary(schedule => schedule, _ => new List<string>());
        var remainingMoments = schedules.ToDictionary(schedule => schedule, _ => moments.ToList());
        var players = await Live(config, Days, player =>
        {
            // ToList copies the matches, because removing from a list while enumerating it would
            // throw. One step can bring several moments, as a break moves the age forward at once.
            foreach (var moment in remainingMoments[player.Schedule!].Where(moment => moment.HasCome(player)).ToList())
            {
                remainingMoments[player.Schedule!].Remove(moment);
                // The interpolation calls ToString immediately. Keeping the PlayerSummary and
                // printing it later would describe the player at the end of the simulation.
                diaries[player.Schedule!].Add($"after {moment.Name}:\n{new PlayerSummary(player)}");
            }
        });
        // The diaries are printed only now, because the players run at the same time and their
        // entries would otherwise be mixed.
        foreach (var player in players)
        {
            Console.WriteLine($"== {player.Schedule!.Name} ==");
            diaries[player.Schedule].ForEach(Console.WriteLine);
            PrintResetCycles(player);
            Console.WriteLine();
        }
        PrintFirsts(players);
        PrintCurrencies(players);
        PrintRooms(players);
        PrintMinionKinds(players);
        WriteLine($"simulated in {watch.Elapsed.TotalSeconds:0} seconds");
    }

    /// <summary>
    /// Prints a row for each round between resets, then the longest waits of this player. The
    /// widths in the rows have to match the header, including the 5 characters for each mark.
    /// </summary>
    static void PrintResetCycles(Player player)
    {
        Console.WriteLine("round  stage  more gold  hours on the road    hours to the old record  minutes to stage "
            + string.Join("", ResetCycle.Marks.Select(mark => $"{mark,5}")));
        // The boost is a percentage, while P0 multiplies by 100, hence the division: a boost of
        // 150 becomes 1.5 and is shown as 150 percent. Times are in seconds and become hours, or
        // minutes for the marks.
        foreach (var (index, cycle) in player.ResetCycles.Index())
            Console.WriteLine(
                Format($"{index + 1,5} {cycle.Stage,6} {cycle.GoldBoost / 100,10:P0} {cycle.Duration / 3600,18:0.0} ")
                + Format($"{cycle.TimeToRecord / 3600,26:0.0}                   ")
                + string.Join("", ResetCycle.Marks.Select(mark => Format($"{cycle.TimeTo(mark) / 60,5:0}"))));
        var (pause, stage) = player.LongestPause;
        WriteLine($"longest time without anything worth doing: {pause / 60:0.0} min before stage {stage}");
        WriteLine($"longest time without a new or evolved minion: {player.LongestRoutine(player.Time) / 3600:0.0} h");
        var walls = player.Walls.Take(6).Select(wall => Format($"{wall.Stage} ({wall.Duration / 3600:0.0} h)"));
        Console.WriteLine($"stages that took longest: {string.Join(", ", walls)}");
    }

    static void PrintFirsts(IReadOnlyList<Player> players)
    {
        Console.WriteLine("new things on each day of play, and the longest periods without any");
        foreach (var player in players)
        {
            Console.WriteLine($"{player.Schedule!.Name}: {string.Join(" ", player.Firsts.Days.Select(day => day.Count))}");
            var droughts = player.Firsts.Droughts.Take(5).Select(drought => $"days {drought.First} to {drought.Last}");
            Console.WriteLine($"    nothing new: {string.Join(", ", droughts)}");
            // Takes the last 30 days first and then the last 12 things in them, so fewer are shown
            // if those days brought little.
            Console.WriteLine($"    the latest: {string.Join(", ", player.Firsts.Days.TakeLast(30).SelectMany(day => day).TakeLast(12))}");
        }
        Console.WriteLine();
    }

    static void PrintCurrencies(IReadOnlyList<Player> players)
    {
        Console.WriteLine("earned in all / earned per day of play lately / part of it that was spent / balance / the same in days of income "
            + "/ longest time without any, in days");
        foreach (var currency in Enum<Currency>.Values)
            Console.WriteLine($"{currency,-16}" + string.Join("  | ", players.Select(player => FormatAccount(player.Ledger[currency]))));
        Console.WriteLine();
        Console.WriteLine("sources of each currency");
        foreach (var currency in Enum<Currency>.Values)
            foreach (var player in players)
            {
                // The largest source comes first, each as a share of everything earned in this
                // currency: 30 out of 120 is 25 percent.
                var account = player.Ledger[currency];
                var sources = account.Sources.OrderByDescending(source => source.Value)
                    .Select(source => Format($"{source.Key} {source.Value / account.Earned:P0}"));
                // The currency is named only in the first player's row. The others get 16 spaces,
                // so that the sources stay aligned.
                Console.WriteLine($"{(player == players[0] ? $"{currency}" : ""),-16}{string.Join(", ", sources)}");
            }
        Console.WriteLine();

        static string FormatAccount(Ledger.Account account)
        {
            // A currency that was never earned counts as 0 percent spent, which avoids a division
            // by 0.
            var spent = account.Earned > 0 ? account.Spent / account.Earned : 0;
            return Format($"{FormatAmount(account.Earned),8} {FormatAmount(account.EarnedADay),7} {spent,5:P0} ")
                + Format($"{FormatAmount(account.Balance),6} {account.DaysOfIncome,5:0.0} {account.LongestDrought,3}");
        }
    }

    static string FormatAmount(double number) => Stringonicer.MakeFancyNumberString(number);

    static void PrintRooms(IReadOnlyList<Player> players)
    {
        Console.WriteLine("output of each room of the mines / part of the player's income / level");
        foreach (var room in Enum<Building.ProductType>.Values)
            Console.WriteLine($"{room,-16}" + string.Join("  | ", players.Select(player =>
            {
                // A room that was never harvested has no entry and counts as 0.
                var amount = player.Harvested.GetValueOrDefault(room);
                // Maps the product to the currency in whose ledger it appears. Products without a
                // currency give null, and their share is left blank below.
                Currency? currency = room switch
                {
                    Building.ProductType.Gold => Currency.Gold,
                    Building.ProductType.Diamond => Currency.Diamond,
                    Building.ProductType.Soul => Currency.Soul,
                    Building.ProductType.Portal => Currency.Portal,
                    _ => null,
                };
                // The blank text is as wide as a formatted share, which keeps the columns aligned.
                // Max prevents a division by 0 when nothing of the currency was earned.
                var part = currency is { } product ? Format($"{amount / Math.Max(1, player.Ledger[product].Earned),5:P0}") : "     ";
                // First throws if there's no building for a product, so each product type needs a
                // building in the dungeon, even a locked one.
                var level = player.Game.Dungeon.Buildings.First(building => building.Product == room).Level;
                return $"{FormatAmount(amount),8} {part} {level,4}";
            })));
        Console.WriteLine();
    }

    static void PrintMinionKinds(IReadOnlyList<Player> players)
    {
        Console.WriteLine("part of all fighters for each kind of minion / times that it was given work");
        // None and All are values of the enumeration but not factions of their own, so they get no
        // rows.
        foreach (var faction in Enum<AvatarFaction>.Values.Where(faction => faction is not AvatarFaction.None and not AvatarFaction.All))
            foreach (var type in new[] { AvatarType.Tank, AvatarType.Melee, AvatarType.Ranged })
            {
                var columns = players.Select(player =>
                {
                    // The cast prevents an integer division, which would turn 10 of 40 fighters
                    // into 0 instead of 25 percent. A kind that never fought has no entry and
                    // counts as 0.
                    var part = player.Fighters.GetValueOrDefault((faction, type)) / (double)player.Fighters.Values.Sum();
                    return Format($"{part,6:P0} {player.Workers.GetValueOrDefault((faction, type)),5}");
                });
                Console.WriteLine($"{faction + " " + type,-20}{string.Join("  | ", columns)}");
            }
        Console.WriteLine();
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The parameter type makes the compiler pass the interpolated string unformatted, so Format
    /// can still apply the invariant culture.
    /// </summary>
    static void WriteLine(FormattableString line) => Console.WriteLine(Format(line));
}
