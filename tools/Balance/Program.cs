/*
 * Runs one tool for balancing the game, chosen by the first argument; the second is a count whose
 * meaning and default depend on the mode. Logging, texts and configuration are set up before the
 * mode is chosen, because the tools share them. The exit code is 0 on success and 1 for a bad
 * number, an unknown or missing mode, or random fights with faults.
 */
using Brindlefog.Balance;

// Print only warnings and errors, because the log of all requests would hide the results.
Log.ToConsole = false;
// Attached before texts and configuration are loaded, so that warnings from loading are seen too.
// They go to the error stream, which keeps them out of results redirected to a file.
Log.Written += line =>
{
    if (line.Level != LogLevel.Info)
        Console.Error.WriteLine(line.Thrown is { } exception ? $"{line.Text} {exception}" : line.Text);
};

// Some view models read texts even without a screen.
new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage("en");

var config = ShippedConfiguration.Shared;
// Null means that no number was given, so that each mode can supply its own default with ??.
int? count = null;
if (args.Length > 1)
{
    // Checked before the mode is known, so even a mode that ignores the number refuses "0", "-3"
    // or "abc" as second argument.
    if (!int.TryParse(args[1], out var number) || number < 1)
    {
        Console.Error.WriteLine($"{args[1]} isn't a number above 0. Start without arguments for help.");
        return 1;
    }
    count = number;
}

// Without arguments this is null, which matches no mode and ends in the help text.
switch (args.FirstOrDefault())
{
    case "course":
        await new ProgressReport(config).Print();
        return 0;
    case "walls":
        await new RoadReport(config).Print(count ?? 4);
        return 0;
    case "pace":
        new PaceReport(config).Print();
        return 0;
    case "road":
        var file = Path.Combine(Sources.Find(), "content", "config", "raids.json");
        // Replaces the existing file. The text is complete before WriteAllText starts, so an
        // exception during the simulation leaves the old file as it was.
        File.WriteAllText(file, new RoadWriter(config, await Veterans.Simulate(config)).Write());
        Console.WriteLine($"Wrote {file}");
        return 0;
    case "portals":
        new PortalReport(config).Print();
        return 0;
    case "quests":
        new QuestReport(config).Print(count ?? 14);
        return 0;
    case "arena":
        await new ArenaReport(config).Print(count ?? 6);
        return 0;
    case "minions":
        new MinionReport(config.Avatars).Print(count ?? 20_000);
        return 0;
    case "upgrades":
        new UpgradeReport(config.Avatars).Print(count ?? 1000);
        return 0;
    case "traps":
        new TrapReport(config, await Veterans.Simulate(config)).Print(count ?? 1000);
        return 0;
    case "bosses":
        new BossReport(config, await Veterans.Simulate(config)).Print(count ?? 200);
        return 0;
    case "fights":
        return CheckRandomFights(count ?? 10_000);
    // Matches exactly three arguments. The number has then been parsed above, so count can't be
    // null here. With the folder missing, the help text appears instead.
    case "save" when args is [_, _, var folder]:
        Console.WriteLine(await PlayedGame.Write(config, count!.Value, folder));
        return 0;
    default:
        Console.WriteLine("""
            dotnet run -c Release --project tools/Balance MODE

            course           three simulated players in their first three months: what they have, wait for and earn, and how far each reset takes them
            walls [PLAYERS]  players with four different schedules, this many of each: how far they get, and where they get stuck
            pace             how far players get if they only fight on the main road, and where they get stuck
            road             generates raids.json from tools/Balance/Road; simulates thousands of fights to find out how strong enemies may be
            portals          what it costs and pays to reset and return by portals alone
            quests [DAYS]    how many of each quest players complete with ten minutes and with two hours a day
            arena [PLAYERS]  how often new players and players of up to two months win
            minions [COUNT]  which minions win at equal levels, and which skills are worth choosing
            upgrades [COUNT] whether each stat is worth its price
            traps [COUNT]    whether traps help, on the main road and in events
            bosses [COUNT]   how many days bosses last against guilds of different size and age
            fights [COUNT]   random fights, to find errors
            save DAYS FOLDER saves a game that has been played for this many days; continue it with --data FOLDER

            content/config/README.md explains how to use the results.
            """);
        return 1;
}

// Returns the exit code of the program, so a script can tell whether there were faults.
int CheckRandomFights(int fightCount)
{
    var fights = new RandomFights(config.Avatars, withStrangers: true);
    // Check returns null for a fight without faults, and OfType drops the nulls. The seeds run
    // from 0 to fightCount - 1, and each fault names its seed, so that a single fight can be
    // repeated. The query is unordered, so faults may be listed in a different order each time.
    var faults = Enumerable.Range(0, fightCount).AsParallel().Select(fights.Check).OfType<string>().ToList();
    foreach (var fault in faults.Take(20))
        Console.WriteLine(fault);
    // Counts all faults, though at most 20 were printed.
    Console.WriteLine($"{fightCount} fights, {faults.Count} faults");
    return faults.Count == 0 ? 0 : 1;
}
