/*
 * Chooses a test by the first argument and hands the parsed numbers to its class. A wrong number
 * of arguments, an unknown name or an unusable number all end in the default case, which prints
 * the usage and returns 1. Tests that judge their own result turn it into the exit code, the
 * others return 0 unless they throw.
 */
using System.Globalization;
using ServerLoad;

// Tests the game server in its own process, with load and kills.
switch (args)
{
    // The when clause is part of the match, so "kill 0" falls through to the usage text.
    case ["kill", var text] when TryParse(text, out var times):
        var confirmed = await KillRun.Repeat(times);
        Console.WriteLine($"Killed {times} times; all {confirmed} saves that the server had confirmed survived.");
        return 0;
    case ["load", var first, var second] when TryParse(first, out var players) && TryParse(second, out var seconds):
        await LoadRun.Start(players, seconds, pause: 2);
        return 0;
    case ["chat", var first, var second] when TryParse(first, out var guilds) && TryParse(second, out var seconds):
        return await ChatRun.Start(guilds, seconds) ? 0 : 1;
    case ["ranking", var text] when TryParse(text, out var players):
        return await RankingRun.Start(players) ? 0 : 1;
    case ["days", var text] when TryParse(text, out var days):
        await using (var run = await DaysRun.Start())
        {
            await run.Simulate(TimeSpan.FromDays(days));
            await run.Print();
            // Comes after Print, so the month of absence doesn't show in the printed chat.
            await run.Simulate(TimeSpan.FromDays(30), isHere: false);
        }
        return 0;
    default:
        Console.WriteLine("""
            dotnet run -c Release --project tools/ServerLoad -- TEST

            kill TIMES           kills the server while players save: does every confirmed save survive?
            load PLAYERS SECONDS lets many players save at a constant rate: how long do responses take?
            chat GUILDS SECONDS  lets all members of full guilds chat: does every message arrive exactly once?
            ranking PLAYERS      measures the requests about an arena league with this many players
            days NUMBER          simulates days in the guilds and prints the chat of one, then simulates a month without the player
            """);
        return 1;
}

// Accepts whole numbers from 1 to the largest int; "0", "-5" and "1,000" are refused.
static bool TryParse(string text, out int number) => int.TryParse(text, CultureInfo.InvariantCulture, out number) && number > 0;
