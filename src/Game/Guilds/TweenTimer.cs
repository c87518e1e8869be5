namespace Brindlefog;

/// <summary>
/// Counts down to a fixed time of the game's clock. It needn't be shown for that, and a computer that slept meanwhile changes
/// nothing.
/// <code>
/// follow(guilds.BossTimer, its => WaitText = Stringonicer.FormatTimerUnit(its.Remaining));
/// </code>
/// </summary>
public sealed class TweenTimer(Func<DateTime> getNow) : Model
{
    DateTime? end;

    public event Action? OnComplete;

    /// <summary>Whole seconds, so that it changes once a second.</summary>
    public TimeSpan Remaining { get; private set => setProperty(ref field, value); }

    public void Start(TimeSpan duration) => Start(getNow() + duration);

    public void Start(DateTime end)
    {
        this.end = end;
        Count();
    }

    /// <summary>Without completing it.</summary>
    public void Stop()
    {
        end = null;
        Remaining = TimeSpan.Zero;
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (end is null)
            return;
        Count();
        if (getNow() < end)
            return;
        end = null;
        Guard.Run(OnComplete, nameof(OnComplete));
    }

    void Count() => Remaining = TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((end!.Value - getNow()).TotalSeconds)));
}
