namespace Brindlefog.Framework;

/// <summary>Counts up while its parent is held down, ever faster and in ever larger steps.</summary>
public sealed class AccelerateIncreaseButton(Action<float> increase) : Behaviour
{
    CancellationTokenSource? holdCancellation;

    /// <summary>Seconds from the first step, which is immediate, to the second.</summary>
    public double StartDelay { get; init; } = 1;

    /// <summary>Each delay is the previous one times this.</summary>
    public double DelayModFactor { get; init; } = .99;

    public float StartIncrease { get; init; } = 1;

    /// <summary>Each step is the previous one times this.</summary>
    public float IncreaseModFactor { get; init; } = 1.1f;

    protected override void OnCreated()
    {
        Target.Pointer.Down += _ =>
        {
            holdCancellation = new();
            CountUp(holdCancellation.Token).Forget();
        };
        Target.Pointer.Up += _ => Stop();
    }

    protected override void OnDeactivated() => Stop();

    void Stop()
    {
        holdCancellation?.Cancel();
        holdCancellation = null;
    }

    async Task CountUp(CancellationToken released)
    {
        var (delay, step) = (StartDelay, StartIncrease);
        while (IsActiveInTree && !released.IsCancellationRequested)
        {
            increase(step);
            await Stage!.Loop.Delay(delay, released);
            delay *= DelayModFactor;
            step *= IncreaseModFactor;
        }
    }
}
