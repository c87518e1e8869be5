using Brindlefog.Balance;

// Requests would hide the results.
Log.ToConsole = false;
Log.Written += line =>
{
    if (line.Level != LogLevel.Info)
        Console.Error.WriteLine(line.Thrown is { } fault ? $"{line.Text} {fault}" : line.Text);
};

// Some view models read texts even without a screen.
new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage("en");

var config = ShippedConfiguration.Shared;
var count = args.Length > 1 ? int.Parse(args[1]) : (int?)null;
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
        File.WriteAllText(file, new RoadWriter(config, await Veterans.Meet(config)).Write());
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
        new TrapReport(config, await Veterans.Meet(config)).Print(count ?? 1000);
        return 0;
    case "bosses":
        new BossReport(config, await Veterans.Meet(config)).Print(count ?? 200);
        return 0;
    case "fights":
        return FightAtRandom(count ?? 10_000);
    case "save" when args is [_, _, var folder]:
        Console.WriteLine(await PlayedGame.Write(config, count!.Value, folder));
        return 0;
    default:
        Console.WriteLine("""
            course           three simulated players in their first three months: what each has, waits for and earns, and how his rounds go
            walls [LIVES]    several players for each of four schedules: how far they get, and where they get stuck
            pace             how far players get by fights alone, and where they get stuck
            road             generates raids.json from tools/Balance/Road; simulates thousands of fights to find out how strong enemies may be
            portals          what it costs and pays to reset and return by portals alone
            quests [DAYS]    how many of each quest players complete with ten minutes and with two hours a day
            arena [PLAYERS]  how often new players and players of up to two months win
            minions [COUNT]  which minions win at equal levels, and which skills are worth choosing
            upgrades [COUNT] whether each stat is worth its price
            traps [COUNT]    whether traps help, on the main road and in events
            bosses [COUNT]   how many days bosses last against guilds of different size and age
            fights [COUNT]   random fights, to find errors
            save DAYS FOLDER saves a game that has been played for this many days; play it with --data FOLDER
            """);
        return 1;
}

int FightAtRandom(int fightCount)
{
    var fights = new RandomFights(config.Avatars, withStrangers: true);
    var faults = Enumerable.Range(0, fightCount).AsParallel().Select(fights.Check).OfType<string>().ToList();
    foreach (var fault in faults.Take(20))
        Console.WriteLine(fault);
    Console.WriteLine($"{fightCount} fights, {faults.Count} faults");
    return faults.Count == 0 ? 0 : 1;
}
