using System.Globalization;
using Monkey;

// Plays at random without a window, and reports what broke.
var steps = 1000;
if (args.Length is 0 or > 3
    || !int.TryParse(args[0], CultureInfo.InvariantCulture, out var seed)
    || (args.Length > 1 && !int.TryParse(args[1], CultureInfo.InvariantCulture, out steps)))
{
    Console.WriteLine("""
        dotnet run -c Release --project tools/Monkey -- SEED [STEPS] [FOLDER]

        Plays the game at random and reports faults, each with the last actions and a picture. SEED is any number, which determines the choices.
        STEPS is the number of actions, 1000 by default. With FOLDER it continues a copy of the game there, otherwise it starts a new one.
        tools/Balance save 30 FOLDER creates such a game.
        """);
    return 1;
}

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Keeps random clicks from opening a browser.
Environment.SetEnvironmentVariable("PATH", "");
Log.ToConsole = false;
// Otherwise the game, which blocks threads of the pool while it waits, could leave none for the server.
ThreadPool.SetMinThreads(32, 32);

var faults = new Session(seed, steps, args.ElementAtOrDefault(2)).Play();
Console.WriteLine($"Seed {seed}: {steps} steps, {faults} faults");
return faults == 0 ? 0 : 1;
