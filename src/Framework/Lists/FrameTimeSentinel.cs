namespace Brindlefog.Framework;

/// <summary>
/// Lets a long piece of work go on in the same frame while the frame has time, and in the next one when its time is used up.
/// The first three steps of a frame are always granted, so that the work ends also on a slow machine.
/// </summary>
/// <param name="frameTimeLimit">Milliseconds, counted from the start of the frame.</param>
public sealed class FrameTimeSentinel(int frameTimeLimit)
{
    const int MinCheckCount = 3;

    long frame;
    int checkCount;

    public Task NextFrameIfLimitReached(CancellationToken cancellation = default)
    {
        var loop = MainLoop.Current;
        if (frame != loop.Frame)
        {
            frame = loop.Frame;
            checkCount = 0;
        }
        return checkCount++ < MinCheckCount || loop.TimeInFrame.TotalMilliseconds <= frameTimeLimit
            ? Task.CompletedTask
            : loop.NextFrame(cancellation);
    }
}
