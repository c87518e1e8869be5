/*
 * Compares floats and vectors with one absolute tolerance, and offers short forms for vector
 * length, distance and adding a Z.
 */
namespace Brindlefog.Framework;

public static class MathExtensions
{
    public const float VerySmallNumber = 1e-6f;

    public static bool IsVerySmall(this float number) => MathF.Abs(number) < VerySmallNumber;

    public static bool IsVerySmall(this Vector3 vector) => vector.Length() < VerySmallNumber;

    /// <summary>
    /// The tolerance doesn't scale: above 16, neighbouring floats are further apart than this, so
    /// only identical values can pass.
    /// </summary>
    public static bool SafeEquals(this float left, float right) => MathF.Abs(right - left) < VerySmallNumber;

    public static float AbsoluteDistance(this Vector3 pos1, Vector3 pos2) => Vector3.Distance(pos1, pos2);

    public static float AbsoluteMagnitude(this Vector3 vector) => vector.Length();

    public static Vector3 WithZ(this Vector2 vector, float z) => new(vector, z);

    public static Vector3 WithZOf(this Vector2 vector, Vector3 other) => new(vector, other.Z);
}
