namespace Engine;

/// <summary>
/// Shows a state of its parent, such as a flag or a number, and animates its changes. A parent that becomes active shows the
/// current state at once, without animation.
/// <code>
/// (reveal = new AnimatedState&lt;bool&gt;(isOpen =&gt; card.RotateYTo(isOpen ? 0 : 180, .4)))
/// reveal.Value = true;
/// </code>
/// </summary>
/// <param name="show">Changes the parent to a state and returns the animation, or null if there is none.</param>
/// <param name="value">The initial state.</param>
public sealed class AnimatedState<T>(Func<T, Animation?> show, T value = default!) : Behaviour
{
    Animation? animation;

    public T Value
    {
        get;
        set
        {
            if (EqualityComparer<T>.Default.Equals(field, value))
                return;
            field = value;
            if (IsActiveInTree)
                Play();
        }
    } = value;

    /// <summary>Finishes the animation at once.</summary>
    public void Complete() => animation?.Complete();

    protected override void OnActivated()
    {
        Play();
        Complete();
    }

    protected override void OnDeactivated() => animation?.Stop();

    void Play()
    {
        animation?.Stop();
        animation = show(Value);
        if (animation is Sequence { IsRunning: false })
            animation.Start();
    }
}
