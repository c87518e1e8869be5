using System.Globalization;
using Monkey;

// Plays at random without a window, and reports what broke.
if (args is not [var seed, .. var others] || !int.TryParse(seed, CultureInfo.InvariantCulture, out var number))
{
    Console.WriteLine("""
        SEED [STEPS] [FOLDER]   plays a new game at random for 1000 steps, or for STEPS, and reports faults.
                                With FOLDER it plays a copy of the game there (create one with tools/Balance save 30 FOLDER).
        """);
    return 1;
}

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Keeps random clicks from opening a browser.
Environment.SetEnvironmentVariable("PATH", "");
Log.ToConsole = false;
// The player waits for frames on pool threads, which the server and its answers need too.
ThreadPool.SetMinThreads(32, 32);

var steps = others.Length > 0 ? int.Parse(others[0], CultureInfo.InvariantCulture) : 1000;
var faults = new Session(number, steps, others.ElementAtOrDefault(1)).Play();
Console.WriteLine($"Seed {number}: {steps} steps, {faults} faults");
return faults == 0 ? 0 : 1;
