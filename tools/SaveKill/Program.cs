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
        Console.WriteLine($"Killed {times} times during {resets} great resets; each reset was saved completely or not at all.");
        return 0;
    case ["seasons", var program]:
        var steps = await new SeasonRun(program, Console.WriteLine).KillEachStep();
        Console.WriteLine($"Killed at {steps} steps of the change of seasons; each change was completed exactly once.");
        return 0;
    case ["pages", .. var every]:
        var pages = await PageRun.Repeat(every is [var number] ? int.Parse(number, CultureInfo.InvariantCulture) : 1, Console.WriteLine);
        Console.WriteLine($"Erased each of {pages} pages of the server's database in turn; the account and the game always survived.");
        return 0;
    case ["computers", var count, var times]:
        var (questions, right) = await ComputersRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        Console.WriteLine($"Played {times} accounts on {count} computers each; nothing was lost without asking the player. He was asked {questions} times, {right} of them with good reason.");
        return 0;
    case [var times]:
        var saves = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Killed {times} times; the last of {saves} saves always survived.");
        return 0;
    case ["damage", var times]:
        await DamageRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Damaged the files {times} times; the game always loaded everything of which an intact copy was left.");
        return 0;
    default:
        Console.WriteLine("""
            TIMES                  kills the running game: is the last save there?
            resets TIMES           kills it during great resets: is each saved completely or not at all?
            damage TIMES           damages its files: does it load everything of which an intact copy is left?
            computers COUNT TIMES  plays an account on several computers with bad connections: is anything lost without asking the player?
            pages [EVERY]          erases the pages of the server's database, one at a time: do the account and the game survive?
            seasons PROGRAM.dll    kills the real program at each step of a change of arena seasons: is each completed exactly once?
            """);
        return 1;
}
