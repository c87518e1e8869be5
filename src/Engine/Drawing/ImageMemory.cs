using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The room that the images of all pictures share. When it gets short, those go that nobody has looked at for longest. What was
/// on the screen a moment ago stays in any case, or it would be drawn anew in each frame.
/// </summary>
/// <param name="room">In bytes.</param>
sealed partial class ImageMemory(long room, TimeProvider clock)
{
    /// <summary>For a few screens of a window of 1920x1080. Where no graphics card paints, there is mostly not much memory either.</summary>
    public const long LeastRoom = 256L << 20;

    static readonly TimeSpan moment = TimeSpan.FromSeconds(5);

    readonly Lock gate = new();
    readonly HashSet<KeptImage> images = [];
    long bytes;

    static ImageMemory()
    {
        if (OperatingSystem.IsLinux())
            GiveBackAtOnce();
    }

    /// <summary>
    /// All screens of the game need 400 MB in a window of 1920x1080. A computer with much memory keeps them: then a screen that opens
    /// again is only copied.
    /// </summary>
    public static ImageMemory Shared { get; } =
        new(Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 32, LeastRoom, 512L << 20), TimeProvider.System);

    public long Room { get; set; } = room;

    public long Now => clock.GetTimestamp();

    /// <summary>Whether so much more pushes nothing out.</summary>
    public bool HasRoomFor(long more) => Volatile.Read(ref bytes) + more <= Room;

    public void Add(KeptImage image)
    {
        lock (gate)
        {
            images.Add(image);
            bytes += image.Bytes;
        }
    }

    public void Remove(KeptImage image)
    {
        lock (gate)
        {
            if (images.Remove(image))
                bytes -= image.Bytes;
        }
    }

    /// <summary>Gives up what nobody has seen for a while, until a quarter of the room is free.</summary>
    public void Tidy()
    {
        if (Volatile.Read(ref bytes) <= Room)
            return;
        var before = clock.GetTimestamp() - (long)(moment.TotalSeconds * clock.TimestampFrequency);
        KeptImage[] unseen;
        lock (gate)
            unseen = [.. images.Where(image => image.LastUse < before).OrderBy(image => image.LastUse)];
        foreach (var image in unseen)
        {
            if (Volatile.Read(ref bytes) <= Room / 4 * 3)
                return;
            image.Owner.GiveUp(image, before);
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
