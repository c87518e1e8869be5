using System.Globalization;
using Brindlefog.Program;

// Format files, requests and keys alike on every computer. Texts for players follow their language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

ParentConsole.Attach();
if (ProgramSettings.CommandLine.HandleHelpAndErrors(args) is { } exitCode)
    return exitCode;

try
{
    var settings = new ProgramSettings(args);
    using var log = new LogFile(settings.ComputerFolder);

    // The server starts while the window opens, and stops after it has closed, because the game may still be saving.
    using var shutdownHandler = new ShutdownHandler();
    await using var host = new GameHost(settings);
    // Loads the pictures of the loading screen while the window opens.
    FogSea.Prepare().Forget();
    Play(settings, host, Task.Run(host.Open), shutdownHandler);
    return 0;
}
catch (PlatformException exception)
{
    Desktop.Alert("Brindlefog", exception.Message);
    return 1;
}
catch (InvalidDataException exception) when (exception.InnerException is FormatException)
{
    // A syntax error in settings.json. The innermost exception names the line.
    Desktop.Alert("Brindlefog", $"{exception.Message} {exception.GetBaseException().Message}");
    return 1;
}

static void Play(ProgramSettings settings, GameHost host, Task<string> serverAddress, ShutdownHandler shutdownHandler)
{
    var windowState = new WindowStateStore(settings.ComputerFolder);
    using var window = new SdlWindow(windowState.Load());
    using var loop = new MainLoop();
    using var sounds = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
    using var stage = new Stage(window, loop);
    sounds.Effects.Decibels = windowState.EffectsVolume;
    Sounds.Player = sounds;
    stage.Minimised += sounds.Pause;
    loop.Resumed += _ => sounds.Resume();
    shutdownHandler.Close = () => loop.Post(_ => stage.Close(), null);

    // Add this first, so that it also reports failures of everything after it.
    if (settings.ErrorMail is { } account)
        stage.Root.Add(new CrashLogger(settings.ComputerFolder, account));
    stage.Root.Add(new StartupScreen(settings, host, serverAddress, new SoundManager(sounds)) { IsFirstRun = windowState.IsFirstRun });
    stage.Run();
    windowState.Save(window, sounds.Effects);
}
