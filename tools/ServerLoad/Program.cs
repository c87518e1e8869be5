using System.Globalization;
using ServerLoad;

// Tests the game server in its own process, with load and kills.
switch (args)
{
    case ["kill", var times]:
        var answered = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Killed {times} times; all {answered} saves that the server had confirmed survived.");
        return 0;
    case ["load", var players, var seconds]:
        await LoadRun.Start(int.Parse(players, CultureInfo.InvariantCulture), int.Parse(seconds, CultureInfo.InvariantCulture), pause: 2);
        return 0;
    case ["chat", var guilds, var seconds]:
        return await ChatRun.Start(int.Parse(guilds, CultureInfo.InvariantCulture), int.Parse(seconds, CultureInfo.InvariantCulture)) ? 0 : 1;
    case ["ranking", var players]:
        return await RankingRun.Start(int.Parse(players, CultureInfo.InvariantCulture)) ? 0 : 1;
    case ["days", var days]:
        await using (var run = await WeekRun.Start())
        {
            await run.Pass(TimeSpan.FromDays(int.Parse(days, CultureInfo.InvariantCulture)));
            await run.Print();
            await run.Pass(TimeSpan.FromDays(30), isHere: false);
        }
        return 0;
    default:
        Console.WriteLine("""
            kill TIMES           kills the server while players save: does every confirmed save survive?
            load PLAYERS SECONDS lets many players save at a steady pace: how long do answers take?
            chat GUILDS SECONDS  lets all members talk at once: does every message arrive exactly once?
            ranking PLAYERS      measures the requests of an arena league with this many players
            days NUMBER          simulates days in the guilds, then a month without the player
            """);
        return 1;
}
