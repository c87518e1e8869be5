/*
 * Compares floats and vector lengths against one absolute tolerance; a difference of exactly that
 * size is no longer small.
 */
using System.Numerics;

namespace Brindlefog.Framework.Numbers;

public static class MathExtensions
{
    public const float VerySmallNumber = 1e-6f;

    public static bool IsVerySmall(this float number) => MathF.Abs(number) < VerySmallNumber;

    public static bool IsVerySmall(this Vector3 vector) => vector.Length() < VerySmallNumber;

    /// <summary>
    /// The tolerance does not grow with the numbers: from 16 upwards neighbouring floats lie
    /// further apart than it, so only identical values match.
    /// </summary>
    public static bool SafeEquals(this float left, float right) => MathF.Abs(right - left) < VerySmallNumber;
}
