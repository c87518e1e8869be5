namespace Engine;

/// <summary>
/// The frame that this thread is painting for a window. A picture that changes its size may be stretched in it, because a sharp frame
/// follows.
/// </summary>
static class CurrentFrame
{
    [ThreadStatic]
    static bool isRough, hasGraphicsCard;

    /// <summary>Consecutive within a window and unique among windows. 0 outside of a frame.</summary>
    [field: ThreadStatic]
    public static long Number { get; set; }

    /// <summary>Whether a frame is being painted without a graphics card.</summary>
    public static bool IsOnCpu => Number != 0 && !hasGraphicsCard;

    public static void Begin(long number, bool onGraphicsCard) => (Number, isRough, hasGraphicsCard) = (number, false, onGraphicsCard);

    public static void RequestSharpFrame() => isRough = true;

    /// <returns>Whether a sharp frame must follow.</returns>
    public static bool End()
    {
        Number = 0;
        return isRough;
    }
}
