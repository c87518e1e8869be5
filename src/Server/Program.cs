using System.Globalization;
using System.Runtime.InteropServices;
using Brindlefog.Server;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

// --urls http://127.0.0.1:5000 --data FOLDER --content FOLDER --sign-ups NUMBER; each also as BRINDLEFOG_URLS and so on.
var settings = new ConfigurationBuilder().AddEnvironmentVariables("BRINDLEFOG_").AddCommandLine(args).Build();

using var log = new ConsoleLog();
var options = new GameServerOptions
{
    Url = settings["urls"] ?? "http://127.0.0.1:5000",
    DataFolder = settings["data"] ?? GameServerOptions.UsualDataFolder,
    ContentFolder = settings["content"] ?? Path.Combine(AppContext.BaseDirectory, "content"),
    Log = log,
};
if (settings.GetValue<int?>("sign-ups") is { } signUps)
    options = options with { SignUpsAtOnce = signUps };

GameServer server;
try
{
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
    signal.Cancel = true;
    stop.TrySetResult();
}
