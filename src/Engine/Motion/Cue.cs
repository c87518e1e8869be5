namespace Engine;

/// <summary>
/// Something its parent does once whenever it is given: a spin, a win, a goodbye. Given while the parent is inactive, it is
/// kept and played when that comes back.
/// </summary>
/// <param name="play">Begins it, and may give back the movement.</param>
public sealed class Cue(Func<Movement?> play) : Behaviour
{
    Movement? playing;
    bool isKept;

    /// <summary>Plays it from its start.</summary>
    public void Give()
    {
        isKept = !IsActive;
        if (isKept)
            return;
        playing?.Stop();
        playing = play();
        if (playing is Sequence { IsRunning: false })
            playing.Start();
    }

    protected override void OnActivated()
    {
        if (isKept)
            Give();
    }

    /// <summary>Whoever comes back finds it done, and nothing half way.</summary>
    protected override void OnDeactivated()
    {
        if (IsDestroyed)
            playing?.Stop();
        else
            playing?.Complete();
    }
}
