namespace Brindlefog.Framework;

/// <summary>Arithmetic that stops at the largest number instead of wrapping around.</summary>
public static class OverflowUtility
{
    public static float MultiplyOverflowSafe(float baseValue, float largeNumber) =>
        Math.Clamp(baseValue * largeNumber, float.MinValue, float.MaxValue);

    public static int MultiplyOverflowSafe(int baseValue, int largeNumber) =>
        (int)Math.Clamp((long)baseValue * largeNumber, int.MinValue, int.MaxValue);

    /// <summary>Rounded down, as payments are.</summary>
    public static long Floor(float amount) => (long)MathF.Floor(amount);

    public static long AddSaturated(long a, long b) => Saturate((Int128)a + b);

    public static long MultiplySaturated(long a, long b) => Saturate((Int128)a * b);

    static long Saturate(Int128 value) => (long)Int128.Clamp(value, long.MinValue, long.MaxValue);
}
