/*
 * Picks a test by the first matching pattern of the command line, awaits it and prints a summary.
 * A failed check arrives as an exception that isn't caught here, so the summary is printed only
 * after success. Arguments that match no pattern, including numbers that TryParse rejects, lead to
 * the usage text and exit code 1.
 */
using System.Globalization;
using SaveKill;

// Kills a running game, or damages its files or the server's data, again and again, and checks that the save survives.
switch (args)
{
    // The first two are the games that the others start and kill.
    case ["play", var server, var folder]:
        // KillRun starts this program again with these arguments and reads the numbers of
        // completed saves from its output, so other text there would look like the end of the
        // game.
        await SavingPlayer.PlayForEver(server, folder);
        return 0;
    case ["reset", var server, var folder]:
        await ResettingPlayer.StartOverForEver(server, folder);
        return 0;
    case ["resets", var text] when TryParse(text, out var times):
        // The mode becomes the first argument of the started games, so it must be spelled like the
        // "reset" case above.
        var resets = await KillRun.Repeat(times, "reset");
        Console.WriteLine($"Killed {times} times during {resets} great resets; each reset was saved completely or not at all.");
        return 0;
    case ["seasons", var program] when File.Exists(program):
        var steps = await new SeasonRun(program, Console.WriteLine).KillEachStep();
        Console.WriteLine($"Killed at {steps} steps of the change of seasons; each change was completed exactly once.");
        return 0;
    case ["pages"]:
        await ErasePages(every: 1);
        return 0;
    case ["pages", var text] when TryParse(text, out var every):
        await ErasePages(every);
        return 0;
    case ["computers", var countText, var text] when TryParse(countText, out var count) && TryParse(text, out var times):
        // The command line has the computers first, but Repeat takes the accounts first:
        // "computers 3 200" calls Repeat(200, 3). Both are int, so the compiler wouldn't notice a
        // swap.
        var (questions, justified) = await ComputersRun.Repeat(times, count);
        Console.WriteLine($"Played {times} accounts on {count} computers each; nothing was lost without asking the player. "
            + $"He was asked {questions} times, and {justified} times that was necessary.");
        return 0;
    case [var text] when TryParse(text, out var times):
        var saves = await KillRun.Repeat(times);
        Console.WriteLine($"Killed {times} times; the last of {saves} saves always survived.");
        return 0;
    case ["damage", var text] when TryParse(text, out var times):
        await DamageRun.Repeat(times);
        Console.WriteLine($"Damaged the files {times} times; the game always loaded everything of which an intact copy was left.");
        return 0;
    default:
        Console.WriteLine("""
            dotnet run --project tools/SaveKill -- TEST

            TIMES                  kills the running game this often: is the last save there?
            resets TIMES           kills it during great resets: is each saved completely or not at all?
            damage TIMES           damages its files: does it load everything of which an intact copy is left?
            computers COUNT TIMES  plays an account on several computers with bad connections: is anything lost without asking the player?
            pages [EVERY]          erases the pages of the server's database, one at a time: do the account and the game survive? 10 for every tenth page
            seasons PROGRAM.dll    kills the real program (Brindlefog.dll) at each step of a change of arena seasons: is each completed exactly once?
            """);
        return 1;
}

// Accepts whole numbers from 1 up; "0", "-5", "abc" and numbers too large for an int give false.
// PageRun relies on this, because a step of 0 would never reach the last page.
static bool TryParse(string text, out int number) => int.TryParse(text, CultureInfo.InvariantCulture, out number) && number > 0;

static async Task ErasePages(int every)
{
    // Counts the pages tried, not those in the database: 95 pages with a step of 10 give 10.
    var pages = await PageRun.Repeat(every, Console.WriteLine);
    Console.WriteLine($"Erased {pages} pages of the server's database in turn; the account and the game always survived.");
}
