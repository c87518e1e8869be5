namespace Engine;

/// <summary>
/// Runs a loop on all cores. The calling thread works too, so that a frame never waits for a thread pool that is busy in the background.
/// </summary>
sealed class ParallelLoop : IThreadPoolWorkItem
{
    readonly int count;
    readonly Action<int> work;
    int started, unfinished;
    Exception? failure;

    ParallelLoop(int count, Action<int> work) => (this.count, this.work, unfinished) = (count, work, count);

    public static void Run(int count, Action<int> work)
    {
        var loop = new ParallelLoop(count, work);
        for (var i = 1; i < Math.Min(count, Environment.ProcessorCount); i++)
            ThreadPool.UnsafeQueueUserWorkItem(loop, preferLocal: false);
        loop.Execute();
        // The other threads are nearly done. Spin instead of sleeping: on Windows the shortest sleep can last a whole frame.
        for (var wait = new SpinWait(); Volatile.Read(ref loop.unfinished) > 0;)
            wait.SpinOnce(sleep1Threshold: -1);
        if (loop.failure is { } failure)
            throw new AggregateException(failure);
    }

    public void Execute()
    {
        while (Interlocked.Increment(ref started) is var next && next <= count)
        {
            try
            {
                work(next - 1);
            }
            catch (Exception exception)
            {
                failure = exception;
            }
            Interlocked.Decrement(ref unfinished);
        }
    }
}
