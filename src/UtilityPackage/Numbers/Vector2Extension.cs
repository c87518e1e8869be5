/*
 * Rotates a vector about the origin: (1, 0) by 90 degrees gives about (0, 1).
 */
namespace Brindlefog.Utilities;

public static class Vector2Extension
{
    /// <summary>Counter-clockwise where y points up.</summary>
    public static Vector2 Rotate(this Vector2 vector, float degrees) =>
        Vector2.Transform(vector, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));
}
