namespace Brindlefog.Framework;

/// <summary>Arithmetic that stops at the smallest or largest value instead of overflowing.</summary>
public static class OverflowUtility
{
    public static float MultiplyOverflowSafe(float a, float b) =>
        Math.Clamp(a * b, float.MinValue, float.MaxValue);

    public static int MultiplyOverflowSafe(int a, int b) =>
        (int)Math.Clamp((long)a * b, int.MinValue, int.MaxValue);

    /// <summary>
    /// Rounds down, as for payments. The factor counts as a decimal number, as the configuration contains it: 1.15 is exactly 1.15,
    /// although the nearest <see cref="float"/> is slightly less.
    /// </summary>
    public static long MultiplyFloored(long amount, float factor)
    {
        // Keeps the product within the range of a decimal.
        const float LargestFactor = 1e9f;
        var product = decimal.Floor(amount * (decimal)Math.Clamp(factor, -LargestFactor, LargestFactor));
        return (long)Math.Clamp(product, long.MinValue, long.MaxValue);
    }

    public static long AddSaturated(long a, long b) => Saturate((Int128)a + b);

    public static long MultiplySaturated(long a, long b) => Saturate((Int128)a * b);

    static long Saturate(Int128 value) => (long)Int128.Clamp(value, long.MinValue, long.MaxValue);
}
