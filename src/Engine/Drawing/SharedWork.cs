namespace Engine;

/// <summary>
/// Work that all processors do together. Whoever asks does what nobody else takes, and never waits for a thread that is still busy
/// with something else: a frame would come as late as whatever is made in the background.
/// </summary>
sealed class SharedWork : IThreadPoolWorkItem
{
    readonly int count;
    readonly Action<int> work;
    int taken, open;
    Exception? failure;

    SharedWork(int count, Action<int> work) => (this.count, this.work, open) = (count, work, count);

    public static void Run(int count, Action<int> work)
    {
        var shared = new SharedWork(count, work);
        for (var i = 1; i < Math.Min(count, Environment.ProcessorCount); i++)
            ThreadPool.UnsafeQueueUserWorkItem(shared, preferLocal: false);
        shared.Execute();
        // What others have taken is nearly done. Whoever sleeps even for a moment may miss the frame: on Windows it lasts as long as one.
        for (var wait = new SpinWait(); Volatile.Read(ref shared.open) > 0;)
            wait.SpinOnce(sleep1Threshold: -1);
        if (shared.failure is { } failure)
            throw new AggregateException(failure);
    }

    public void Execute()
    {
        while (Interlocked.Increment(ref taken) is var next && next <= count)
        {
            try
            {
                work(next - 1);
            }
            catch (Exception exception)
            {
                failure = exception;
            }
            Interlocked.Decrement(ref open);
        }
    }
}
