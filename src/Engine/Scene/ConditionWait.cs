namespace Engine;

/// <summary>A wait whose condition is checked once a frame.</summary>
sealed class ConditionWait(Func<bool> isOver, CancellationToken cancellation) : IFrameStep
{
    readonly TaskCompletionSource source = new();

    public Task Task => source.Task;

    /// <summary>The code after the <c>await</c> runs inside this call.</summary>
    public bool Advance()
    {
        if (cancellation.IsCancellationRequested)
        {
            source.TrySetCanceled(cancellation);
            return true;
        }
        try
        {
            if (!isOver())
                return false;
        }
        catch (Exception exception)
        {
            source.TrySetException(exception);
            return true;
        }
        source.TrySetResult();
        return true;
    }
}
