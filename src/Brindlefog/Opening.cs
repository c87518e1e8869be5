using System.Diagnostics;
using Brindlefog.Shell;
using Brindlefog.Shell.Screens;
using Brindlefog.Shell.Startup;
using Engine.Logging;
using Engine.Scene;

namespace Brindlefog.Program;

/// <summary>Brings the game onto the stage as soon as there is a server to play on.</summary>
sealed class Opening(ProgramSettings settings, Task<GameHost> server, SoundManager sound) : Node
{
    protected override void OnCreated()
    {
        this.Fill();
        Add(new SplashUI());
        Open().Forget();
    }

    async Task Open()
    {
        var address = (await server).Address;
        var session = new GameSession(new GameSurroundings
        {
            Server = address,
            Folder = settings.PlayerFolder,
            Addresses = settings.AddressesOn(address),
            Sound = sound,
        });
        session.Playing += () =>
        {
            Log.Info($"The home screen is there, {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after the start.");
            if (settings.EndsAtHome)
                session.Quit();
        };
        Add(session);
    }
}
