namespace Brindlefog.Framework;

/// <summary>Arithmetic that stops at the largest number instead of wrapping around.</summary>
public static class OverflowUtility
{
    public static float MultiplyOverflowSafe(float baseValue, float largeNumber) =>
        Math.Clamp(baseValue * largeNumber, float.MinValue, float.MaxValue);

    public static int MultiplyOverflowSafe(int baseValue, int largeNumber) =>
        (int)Math.Clamp((long)baseValue * largeNumber, int.MinValue, int.MaxValue);

    /// <summary>
    /// Rounded down, as payments are, and right to the last coin. A factor counts as the number that somebody has written: 1.15 is no
    /// trifle less.
    /// </summary>
    public static long MultiplyFloored(long amount, float factor)
    {
        const float Largest = 1e9f;
        var product = decimal.Floor(amount * (decimal)Math.Clamp(factor, -Largest, Largest));
        return (long)Math.Clamp(product, long.MinValue, long.MaxValue);
    }

    public static long AddSaturated(long a, long b) => Saturate((Int128)a + b);

    public static long MultiplySaturated(long a, long b) => Saturate((Int128)a * b);

    static long Saturate(Int128 value) => (long)Int128.Clamp(value, long.MinValue, long.MaxValue);
}
