using System.Globalization;
using SaveKill;

// Kills a running game, or damages its files or the server's data, again and again, and checks that the game is still there.
switch (args)
{
    case ["play", var server, var folder]:
        await SavingPlayer.PlayForEver(server, folder);
        return 0;
    case ["reset", var server, var folder]:
        await ResettingPlayer.StartOverForEver(server, folder);
        return 0;
    case ["resets", var times]:
        var resets = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture), "reset");
        Console.WriteLine($"Killed {times} times in {resets} great resets; each had happened wholly or not at all.");
        return 0;
    case ["seasons", var program]:
        var steps = await new SeasonRun(program, Console.WriteLine).KillEachStep();
        Console.WriteLine($"Killed at {steps} steps of the change of seasons; each was finished once.");
        return 0;
    case ["pages", .. var every]:
        var pages = await PageRun.Repeat(every is [var number] ? int.Parse(number, CultureInfo.InvariantCulture) : 1, Console.WriteLine);
        Console.WriteLine($"Lost each of {pages} pages of the server's database; account and game were always there.");
        return 0;
    case ["computers", var count, var times]:
        var (questions, right) = await ComputersRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        Console.WriteLine($"Played {times} accounts, each on {count}: nothing was lost without a question. There were {questions}, and {right} of them were needed.");
        return 0;
    case [var times]:
        var saves = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Killed {times} times; the last of {saves} saves was always there.");
        return 0;
    case ["damage", var times]:
        await DamageRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Damaged the files {times} times; whatever one good copy held was always there.");
        return 0;
    default:
        Console.WriteLine("""
            TIMES               kills the game while it plays: is the last save there?
            resets TIMES        kills it in the middle of great resets: did each happen wholly or not at all?
            damage TIMES        damages its files: is there whatever one good copy held?
            computers COUNT TIMES  plays on several computers over bad lines: is anything lost without a question, and which were needed?
            pages [EVERY]       loses the pages of the server's database, one after the other
            seasons PROGRAM.dll kills the real program at each step of a change of seasons in the arena
            """);
        return 1;
}
