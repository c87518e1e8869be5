namespace Engine;

/// <summary>Measures what work leaves behind for the garbage collector.</summary>
public static class Garbage
{
    const int Attempts = 5;

    /// <summary>
    /// Bytes that the work allocates on this thread. A collection that some other thread sets off in the middle adds a few
    /// thousand to one count, so the work is repeated while it seems to allocate, and the least count holds. What is only made
    /// the first time doesn't count either.
    /// </summary>
    public static long LeftBy(Action work)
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
