namespace Engine;

/// <summary>
/// Plays an animation of its parent each time that <see cref="Fire"/> is called. While the parent is inactive, the animation
/// waits for it.
/// </summary>
/// <param name="play">Starts the animation and returns it, or null if there is none.</param>
public sealed class AnimationTrigger(Func<Animation?> play) : Behaviour
{
    Animation? animation;
    bool isPending;

    /// <summary>Starts the animation, or restarts it.</summary>
    public void Fire()
    {
        isPending = !IsActiveInTree;
        if (isPending)
            return;
        animation?.Stop();
        animation = play();
        if (animation is Sequence { IsRunning: false })
            animation.Start();
    }

    protected override void OnActivated()
    {
        if (isPending)
            Fire();
    }

    /// <summary>Finishes the animation at once, so that the parent never reappears in the middle of it.</summary>
    protected override void OnDeactivated()
    {
        if (IsDestroyed)
            animation?.Stop();
        else
            animation?.Complete();
    }
}
