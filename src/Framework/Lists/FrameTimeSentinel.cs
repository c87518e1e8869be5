namespace Brindlefog.Framework;

/// <summary>
/// Spreads long work over several frames: it continues in the same frame while there is time, otherwise in the next one. Three steps per
/// frame are always allowed, so that the work also ends on a slow machine.
/// </summary>
/// <param name="frameTimeLimit">Milliseconds since the start of the frame.</param>
public sealed class FrameTimeSentinel(int frameTimeLimit)
{
    const int MinStepsPerFrame = 3;

    long frame;
    int stepCount;

    public Task NextFrameIfLimitReached(CancellationToken cancellation = default)
    {
        var loop = MainLoop.Current;
        if (frame != loop.Frame)
        {
            frame = loop.Frame;
            stepCount = 0;
        }
        return stepCount++ < MinStepsPerFrame || loop.TimeInFrame.TotalMilliseconds <= frameTimeLimit
            ? Task.CompletedTask
            : loop.NextFrame(cancellation);
    }
}
