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
            course           three players in their first three months: what each has, waits for and looks forward to, his rounds and purses
            walls [LIVES]    the same three, several lives each: how far they come, which stages hold them, and with whom they win
            pace             how far players come by fights alone, and where they are stopped
            road             writes the raids anew, out of tools/Balance/Road: thousands of fights tell how strong the enemies may be
            portals          what it costs and pays to go round without a fight
            quests [DAYS]    how many of each quest are done with ten minutes and with two hours a day
            arena [PLAYERS]  how often newcomers win, and players of up to two months
            minions [COUNT]  who wins at equal levels, and which skills are worth choosing
            upgrades [COUNT] whether each stat is worth its price
            traps [COUNT]    whether they help, on the main road and in events
            bosses [COUNT]   how many days they last against guilds of different size and age
            fights [COUNT]   random fights on all cores, to find what breaks
            save DAYS FOLDER a game that has been played for so long (1, 7, 30), for the real program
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
