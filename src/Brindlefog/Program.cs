using System.Globalization;
using Brindlefog.Program;

// What is stored, sent or used as a name is written alike on every computer; what players read follows their language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

Terminal.Join();
if (ProgramSettings.CommandLine.Answer(args) is { } exitCode)
    return exitCode;

try
{
    var settings = new ProgramSettings(args);
    using var log = new LogFile(settings.ComputerFolder);

    // The server comes up while the window opens, and goes last: somebody may still be saving.
    using var ending = new EndFromOutside();
    await using var host = new GameHost(settings);
    FogSea.Prepare().Forget();
    Play(settings, host, Task.Run(host.Open), ending);
    return 0;
}
catch (PlatformException exception)
{
    Desktop.Alert("Brindlefog", exception.Message);
    return 1;
}
catch (InvalidDataException exception) when (exception.InnerException is FormatException)
{
    // A slip of the pen in settings.json: the cause names the line.
    Desktop.Alert("Brindlefog", $"{exception.Message} {exception.GetBaseException().Message}");
    return 1;
}

static void Play(ProgramSettings settings, GameHost host, Task<string> server, EndFromOutside ending)
{
    var memory = new WindowMemory(settings.ComputerFolder);
    using var window = new SdlWindow(memory.Recall());
    using var loop = new MainLoop();
    using var sounds = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
    using var stage = new Stage(window, loop);
    Sounds.Player = sounds;
    stage.Left += sounds.Pause;
    loop.WasAway += _ => sounds.Resume();
    ending.Close = () => loop.Post(_ => stage.Close(), null);

    // Before everything else, so that it hears why nothing else came.
    if (settings.ErrorMail is { } account)
        stage.Root.Add(new CrashLogger(settings.ComputerFolder, account));
    stage.Root.Add(new Opening(settings, host, server, new SoundManager(sounds)) { IsFirst = memory.IsFirst });
    stage.Run();
    memory.Keep(window);
}
