namespace Engine;

/// <summary>
/// Plays an animation of its parent each time that <see cref="Fire"/> is called. While the parent is inactive, the animation
/// waits for it.
/// </summary>
/// <param name="play">Starts the animation and returns it, or null if there is none.</param>
public sealed class AnimationTrigger(Func<Animation?> play) : Behaviour
{
    Animation? playing;
    bool isKept;

    /// <summary>Starts the animation, or restarts it.</summary>
    public void Fire()
    {
        isKept = !IsActiveInTree;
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
            Fire();
    }

    /// <summary>Finishes the animation at once, so that the parent never reappears in the middle of it.</summary>
    protected override void OnDeactivated()
    {
        if (IsDestroyed)
            playing?.Stop();
        else
            playing?.Complete();
    }
}
