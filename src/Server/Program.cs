/*
 * Starts the game server from the command line and environment variables, then waits until SIGINT
 * or SIGTERM asks it to stop. Bad options and explainable start failures end with a message on the
 * error stream and a nonzero exit code.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Brindlefog.Server;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

var commandLine = new CommandLine("""
    Brindlefog.Server [OPTIONS]

    --urls URL         the address to listen on; default: http://127.0.0.1:5000, which only this computer can reach
    --data FOLDER      the folder for accounts, saves and guilds
    --content FOLDER   the folder with the game's configuration and texts; default: content beside the program
    --sign-ups NUMBER  how many accounts one address can create at once
    --help             show this

    You can also set each option as an environment variable (BRINDLEFOG_URLS=URL).
    """);
if (commandLine.HandleHelpAndErrors(args) is { } exitCode)
    return exitCode;

// The command line is added last, so it wins over an environment variable for the same option.
var settings = new ConfigurationBuilder().AddEnvironmentVariables("BRINDLEFOG_").AddCommandLine(args).Build();

using var log = new ConsoleLog();
var options = new GameServerOptions
{
    Url = settings["urls"] ?? "http://127.0.0.1:5000",
    DataFolder = settings["data"] ?? GameServerOptions.DefaultDataFolder,
    ContentFolder = settings["content"] ?? Path.Combine(AppContext.BaseDirectory, "content"),
    Log = log,
};
if (settings["sign-ups"] is { } signUpsText)
{
    // NumberStyles.None accepts digits only, so "20" passes, while "-5", "+5" and " 5" are
    // refused.
    if (!int.TryParse(signUpsText, NumberStyles.None, CultureInfo.InvariantCulture, out var signUps))
    {
        Console.Error.WriteLine("--sign-ups needs a number.");
        return 1;
    }
    options = options with { SignUpsAtOnce = signUps };
}

GameServer server;
try
{
    // An exception that StartFailure can't explain isn't caught, and ends the program with its
    // stack trace.
    server = await GameServer.Start(options);
}
catch (Exception exception) when (StartFailure.Explain(exception, options) is { } reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}
Console.WriteLine($"The game server listens on {server.Address}");

var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
await stop.Task;
await server.DisposeAsync();
return 0;

void Stop(PosixSignalContext signal)
{
    // Without this, the default handling of the signal would end the process before DisposeAsync
    // has finished. A second signal changes nothing, because TrySetResult doesn't throw.
    signal.Cancel = true;
    stop.TrySetResult();
}
