using System.Globalization;
using System.Runtime.InteropServices;
using Brindlefog.Program;

// What is stored, sent or used as a name is written alike on every computer; what players read follows their language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

if (ProgramSettings.CommandLine.Answer(args) is { } exitCode)
    return exitCode;

try
{
    var settings = new ProgramSettings(args);

    // The server comes up while the window opens, and goes last: somebody may still be saving.
    await using var host = new GameHost(settings);
    FogSea.Prepare().Forget();
    Play(settings, host, Task.Run(host.Open));
    return 0;
}
catch (PlatformException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
catch (InvalidDataException exception) when (exception.InnerException is FormatException)
{
    // A slip of the pen in settings.json: the cause names the line.
    Console.Error.WriteLine($"{exception.Message} {exception.GetBaseException().Message}");
    return 1;
}

static void Play(ProgramSettings settings, GameHost host, Task<string> server)
{
    var memory = new WindowMemory(settings.ComputerFolder);
    using var window = new SdlWindow(memory.Recall());
    using var loop = new MainLoop();
    using var sounds = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
    using var stage = new Stage(window, loop);
    Sounds.Player = sounds;

    // A desktop that shuts down, or Ctrl+C, is no reason to lose a game.
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);

    // Before everything else, so that it hears why nothing else came.
    if (settings.ErrorMail is { } account)
        stage.Root.Add(new CrashLogger(settings.ComputerFolder, account));
    stage.Root.Add(new Opening(settings, host, server, new SoundManager(sounds)));
    stage.Run();
    memory.Keep(window);

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        loop.Post(_ => stage.Close(), null);
    }
}
