namespace Engine;

/// <summary>
/// A state of its parent that chooses how it looks: a flag, a number, an enumeration. It is kept while the parent is
/// inactive; when that comes back it looks right at once, without moving there.
/// <code>
/// (reveal = new Look&lt;bool&gt;(isOpen =&gt; card.TurnTo(isOpen ? 0 : 180, .4)))
/// reveal.Value = true;
/// </code>
/// </summary>
/// <typeparam name="T">What the state is.</typeparam>
/// <param name="show">Makes the parent look so, and may give back the movement that leads there.</param>
/// <param name="value">The first state. It is shown when the parent becomes active.</param>
public sealed class Look<T>(Func<T, Movement?> show, T value = default!) : Behaviour
{
    Movement? playing;

    public T Value
    {
        get;
        set
        {
            if (EqualityComparer<T>.Default.Equals(field, value))
                return;
            field = value;
            if (IsActive)
                Play();
        }
    } = value;

    /// <summary>Ends the movement now, as if it had taken no time.</summary>
    public void Complete() => playing?.Complete();

    protected override void OnActivated()
    {
        Play();
        Complete();
    }

    protected override void OnDeactivated() => playing?.Stop();

    void Play()
    {
        playing?.Stop();
        playing = show(Value);
        if (playing is Sequence { IsRunning: false })
            playing.Start();
    }
}
