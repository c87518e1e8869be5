using System.Globalization;
using Monkey;

// Plays without a window and without sense, and tells what broke.
if (args is not [var seed, .. var others] || !int.TryParse(seed, CultureInfo.InvariantCulture, out var number))
{
    Console.WriteLine("""
        SEED [STEPS] [FOLDER]   plays so many steps, of a new game or of a copy of the one in the folder (tools/Balance save 30 FOLDER)
        """);
    return 1;
}

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Whoever clicks on everything opens no browser.
Environment.SetEnvironmentVariable("PATH", "");
Log.ToConsole = false;
// Frames are waited for on threads that the server and its answers need too.
ThreadPool.SetMinThreads(32, 32);

var steps = others.Length > 0 ? int.Parse(others[0], CultureInfo.InvariantCulture) : 1000;
var faults = new Session(number, steps, others.ElementAtOrDefault(1)).Play();
Console.WriteLine($"Seed {number}: {steps} steps, {faults} faults");
return faults == 0 ? 0 : 1;
