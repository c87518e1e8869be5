using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Limits the memory for the cached images of all pictures. Evicts the least recently used first, but none that was used within the last
/// seconds: it would be rendered again in each frame.
/// </summary>
/// <param name="room">In bytes.</param>
sealed partial class ImageCacheBudget(long room, TimeProvider clock)
{
    /// <summary>Enough for a few screens at 1920x1080. Computers without a graphics card mostly have little memory too.</summary>
    public const long LeastRoom = 256L << 20;

    static readonly TimeSpan moment = TimeSpan.FromSeconds(5);

    readonly Lock gate = new();
    readonly HashSet<CachedImage> images = [];
    long bytes;

    static ImageCacheBudget()
    {
        if (OperatingSystem.IsLinux())
            GiveBackAtOnce();
    }

    /// <summary>
    /// All screens of the game need 400 MB at 1920x1080. With much memory all are kept, so that a screen that opens again is only copied.
    /// </summary>
    public static ImageCacheBudget Shared { get; } =
        new(Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 32, LeastRoom, 512L << 20), TimeProvider.System);

    public long Room { get; set; } = room;

    public long Now => clock.GetTimestamp();

    /// <summary>Whether this many more bytes fit without an eviction.</summary>
    public bool HasRoomFor(long more) => Volatile.Read(ref bytes) + more <= Room;

    public void Add(CachedImage image)
    {
        lock (gate)
        {
            images.Add(image);
            bytes += image.Bytes;
        }
    }

    public void Remove(CachedImage image)
    {
        lock (gate)
        {
            if (images.Remove(image))
                bytes -= image.Bytes;
        }
    }

    /// <summary>Above the limit, evicts images that weren't used lately until a quarter of the room is free.</summary>
    public void EvictUnused()
    {
        if (Volatile.Read(ref bytes) <= Room)
            return;
        var before = clock.GetTimestamp() - (long)(moment.TotalSeconds * clock.TimestampFrequency);
        CachedImage[] unseen;
        lock (gate)
            unseen = [.. images.Where(image => image.LastUse < before).OrderBy(image => image.LastUse)];
        foreach (var image in unseen)
        {
            if (Volatile.Read(ref bytes) <= Room / 4 * 3)
                return;
            image.Owner.TryEvict(image, before);
        }
    }

    /// <summary>Linux keeps the room of large images that went, in pieces into which the next ones seldom fit: the game would take a quarter more.</summary>
    static void GiveBackAtOnce()
    {
        const int LargeFrom = -3;
        try
        {
            _ = SetUpAllocator(LargeFrom, 256 << 10);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have another allocator, with other habits.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetUpAllocator(int option, int value);
}
