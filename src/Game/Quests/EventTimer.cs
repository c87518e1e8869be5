namespace Brindlefog;

/// <summary>Counts down to a fixed time, in whole seconds. It uses the game's clock, so it is also correct after a long pause.</summary>
/// <param name="getNow">The game's clock, in UTC.</param>
public sealed class EventTimer(Func<DateTime> getNow) : Model
{
    /// <summary>Raised once for each call of <c>Init</c>, and only by <see cref="Update"/>.</summary>
    public event Action? OnEventOver;

    public bool IsRunning { get; private set; }

    /// <summary>In unix seconds.</summary>
    public double FinishedTime { get; private set; }

    /// <summary>In seconds.</summary>
    public int TimeUntilFinished { get; private set => setProperty(ref field, value); }

    public void Init(double finishedTime)
    {
        (FinishedTime, IsRunning) = (finishedTime, true);
        Tick();
    }

    /// <summary>Rounds up to a whole second.</summary>
    public void Init(DateTime end) => Init(Math.Ceiling((end - DateTime.UnixEpoch).TotalSeconds));

    public void Stop()
    {
        IsRunning = false;
        TimeUntilFinished = 0;
    }

    public void Update()
    {
        if (!IsRunning)
            return;
        Tick();
        if (TimeUntilFinished > 0)
            return;
        IsRunning = false;
        OnEventOver?.Invoke();
    }

    void Tick() => TimeUntilFinished = (int)Math.Clamp(FinishedTime - GameTime.ToUnixTime(getNow()), 0, int.MaxValue);
}
