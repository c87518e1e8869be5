namespace Brindlefog;

/// <summary>Holds the running game. There is only one at a time, and every restart creates a new one.</summary>
public sealed partial class Game : Node
{
    public Game() => this.Fill();

    /// <summary>Seconds that the features may take to get ready.</summary>
    const double SetupTimeout = 30;

    /// <summary>Null while there is nothing to play.</summary>
    public VM? Session { get; private set; }

    /// <summary>Saves and ends the program.</summary>
    public static void Quit() => Stage.Current.Close();

    /// <summary>Opens the cheats, but only for developers.</summary>
    public void OpenCheatMenu()
    {
        if (FindAncestor<DevBuildOnly.IBuildInfo>() is { IsForDevelopers: true } && Session is { IsPaused: false })
            Session.OpenCheatView();
    }

    /// <summary>Creates a game that waits for <see cref="VM.Resume"/>. Throws if it doesn't get ready in time.</summary>
    public async Task Setup(Initializer initializer, InitializerUI.VM initializerUI)
    {
        TearDown();
        var views = new Views();
        Add(views);
        var session = Session = new VM(initializer, initializerUI, views);
        try
        {
            var deadline = Stage!.Loop.RealTime + SetupTimeout;
            while (!session.Features.AreReady)
            {
                if (Stage.Loop.RealTime > deadline)
                    throw new TimeoutException($"The features of the game weren't ready within {SetupTimeout} seconds.");
                await Stage.Loop.NextFrame();
            }
        }
        // Otherwise the session was torn down or replaced meanwhile.
        catch when (Session == session)
        {
            TearDown();
            throw;
        }
    }

    public void TearDown()
    {
        Session?.Dispose();
        Session = null;
    }

    protected override void OnUpdate() => Session?.Update(Stage!.Loop.UncappedDeltaTime);

    protected override void OnDestroyed() => TearDown();
}
