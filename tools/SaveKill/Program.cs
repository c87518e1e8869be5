using System.Globalization;
using SaveKill;

// Kills a playing game again and again and looks whether its last save is still there.
switch (args)
{
    case ["play", var server, var folder]:
        await SavingPlayer.PlayForEver(server, folder);
        return 0;
    case [var times]:
        var saves = await KillRun.Repeat(int.Parse(times, CultureInfo.InvariantCulture));
        Console.WriteLine($"Killed {times} times; the last of {saves} saves was always there.");
        return 0;
    default:
        Console.WriteLine("TIMES");
        return 1;
}
