namespace Engine;

/// <summary>One unfinished wait: asked once a frame whether it is over.</summary>
sealed class Waiting(Func<bool> isOver, CancellationToken cancellation) : IFrameStep
{
    readonly TaskCompletionSource source = new();

    public Task Task => source.Task;

    /// <summary>Runs what waits, right here, when the time has come.</summary>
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
