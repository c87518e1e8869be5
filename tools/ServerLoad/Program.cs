using System.Globalization;
using ServerLoad;

// Breaks and presses the game server, which runs as a process of its own.
switch (args)
{
    case ["kill", var times]:
        var answered = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Killed {times} times; all {answered} answered saves were there.");
        return 0;
    case ["load", var players, var seconds]:
        await LoadRun.Start(int.Parse(players, CultureInfo.InvariantCulture), int.Parse(seconds, CultureInfo.InvariantCulture), pause: 2);
        return 0;
    case ["chat", var guilds, var seconds]:
        return await ChatRun.Start(int.Parse(guilds, CultureInfo.InvariantCulture), int.Parse(seconds, CultureInfo.InvariantCulture)) ? 0 : 1;
    default:
        Console.WriteLine("kill TIMES | load PLAYERS SECONDS | chat GUILDS SECONDS");
        return 1;
}
