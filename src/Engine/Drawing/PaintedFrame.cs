namespace Engine;

/// <summary>
/// The frame of a window that this thread is painting. What grows in it may be stretched, because a sharp frame follows;
/// whatever else is painted stays as it is.
/// </summary>
static class PaintedFrame
{
    [ThreadStatic]
    static bool isRough, hasGraphicsCard;

    /// <summary>One more than that of the frame before, and unlike those of other windows; 0 while no frame is painted.</summary>
    [field: ThreadStatic]
    public static long Number { get; set; }

    /// <summary>Whether the processor paints it alone.</summary>
    public static bool IsByProcessor => Number != 0 && !hasGraphicsCard;

    public static void Begin(long number, bool onGraphicsCard) => (Number, isRough, hasGraphicsCard) = (number, false, onGraphicsCard);

    public static void SetRough() => isRough = true;

    /// <returns>Whether another one must follow.</returns>
    public static bool End()
    {
        Number = 0;
        return isRough;
    }
}
