using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Limits the memory for the cached images of all pictures. Evicts the least recently used first, but none that was used within the last
/// few seconds, because it would be rendered again in each frame.
/// </summary>
sealed partial class ImageCacheBudget(long maxBytes, TimeProvider clock)
{
    /// <summary>Enough for a few screens at 1920x1080. Computers without a graphics card mostly have little memory too.</summary>
    public const long MinBytes = 256L << 20;

    /// <summary>How long an image must be unused before it can be evicted.</summary>
    static readonly TimeSpan minIdleTime = TimeSpan.FromSeconds(5);

    readonly Lock gate = new();
    readonly HashSet<CachedImage> images = [];
    long bytes;

    static ImageCacheBudget()
    {
        if (OperatingSystem.IsLinux())
            ConfigureAllocator();
    }

    /// <summary>
    /// All screens of the game need 400 MB at 1920x1080. With much memory all are kept, so that a screen that opens again is only copied.
    /// </summary>
    public static ImageCacheBudget Shared { get; } =
        new(Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 32, MinBytes, 512L << 20), TimeProvider.System);

    public long MaxBytes { get; set; } = maxBytes;

    public long Now => clock.GetTimestamp();

    /// <summary>Whether this many more bytes fit without an eviction.</summary>
    public bool HasSpaceFor(long more) => Volatile.Read(ref bytes) + more <= MaxBytes;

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

    /// <summary>If the limit is exceeded, evicts images that weren't used lately until a quarter of it is free.</summary>
    public void EvictUnused()
    {
        if (Volatile.Read(ref bytes) <= MaxBytes)
            return;
        var unusedSince = clock.GetTimestamp() - (long)(minIdleTime.TotalSeconds * clock.TimestampFrequency);
        CachedImage[] candidates;
        lock (gate)
            candidates = [.. images.Where(image => image.LastUse < unusedSince).OrderBy(image => image.LastUse)];
        foreach (var image in candidates)
        {
            if (Volatile.Read(ref bytes) <= MaxBytes / 4 * 3)
                return;
            image.Owner.TryEvict(image, unusedSince);
        }
    }

    /// <summary>
    /// Makes Linux take back the memory of large images at once. Otherwise it keeps pieces that seldom fit the next image, and the game
    /// needs a quarter more.
    /// </summary>
    static void ConfigureAllocator()
    {
        const int MmapThreshold = -3;
        try
        {
            _ = SetAllocatorOption(MmapThreshold, 256 << 10);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have another allocator, which doesn't know this setting.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetAllocatorOption(int option, int value);
}
