namespace Engine;

public static class Allocations
{
    const int Attempts = 5;

    /// <summary>
    /// Returns the bytes that the work allocates on this thread. It runs several times and the smallest result counts, because a
    /// garbage collection started by another thread adds a few thousand bytes. What is allocated only the first time isn't
    /// counted either.
    /// </summary>
    public static long Measure(Action work)
    {
        var least = long.MaxValue;
        for (var i = 0; i < Attempts && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
