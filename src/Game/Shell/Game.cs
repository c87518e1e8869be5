using Brindlefog.Shell.Startup;
using Engine.Scene;

namespace Brindlefog.Shell;

/// <summary>Holds the running game: one at a time, built anew after every start from the beginning.</summary>
public sealed partial class Game : Node
{
    public Game() => this.Fill();

    /// <summary>None while there is nothing to play.</summary>
    public VM? Run { get; private set; }

    /// <summary>Builds a game that waits for its <see cref="VM.Resume"/>.</summary>
    public void Setup(Initializer initializer, GameSession session)
    {
        TearDown();
        var views = new Views();
        Add(views);
        Run = new VM(initializer, session, views);
    }

    public void TearDown()
    {
        Run?.Dispose();
        Run = null;
    }

    protected override void OnUpdate() => Run?.Update(Stage!.Loop.DeltaTime);

    protected override void OnDestroyed() => TearDown();
}
