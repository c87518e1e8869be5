namespace Brindlefog.Utilities;

/// <summary>Lines, polygons and ranges. If a polygon is given as nodes, their positions are its corners.</summary>
public static partial class MathUtilities
{
    const float MinLength = 1e-5f;

    public static void Swap(ref int a, ref int b) => (a, b) = (b, a);

    public static void SwapVector(ref Vector3 one, ref Vector3 two) => (one, two) = (two, one);

    public static void SwapVector(ref Vector2 one, ref Vector2 two) => (one, two) = (two, one);

    public static int GetGreatestCommonFactor(int z1, int z2)
    {
        while (z1 % z2 != 0)
            (z1, z2) = (z2, z1 % z2);
        return z2;
    }

    /// <summary>
    /// Whether a ray from a point to the right crosses an edge: -1 if it does, 1 if it doesn't, 0 if the point is on the edge.
    /// </summary>
    /// <param name="a">The point.</param>
    /// <param name="b">One end of the edge.</param>
    /// <param name="c">The other end.</param>
    public static int CrossProdTest(Vector2 a, Vector2 b, Vector2 c)
    {
        if (a.Y == b.Y && b.Y == c.Y)
            return InBetween(b.X, c.X, a.X) ? 0 : 1;
        if (b.Y > c.Y)
            SwapVector(ref b, ref c);
        if (a == b)
            return 0;
        if (a.Y <= b.Y || a.Y > c.Y)
            return 1;
        return -Math.Sign((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X));
    }

    /// <summary>As <see cref="CrossProdTest(Vector2, Vector2, Vector2)"/>, on the ground: the X-Z plane.</summary>
    public static int CrossProdTest(Vector3 a, Vector3 b, Vector3 c) => CrossProdTest(a.xz, b.xz, c.xz);

    /// <summary>1 inside the polygon, -1 outside, 0 on its edge.</summary>
    public static int JordanAlgorithm(Vector2 point, IReadOnlyList<Vector2> points)
    {
        var side = -CrossProdTest(point, points[^1], points[0]);
        for (var i = 1; i < points.Count; i++)
            side *= CrossProdTest(point, points[i - 1], points[i]);
        return side;
    }

    /// <inheritdoc cref="JordanAlgorithm(Vector2, IReadOnlyList{Vector2})"/>
    public static int JordanAlgorithm(Vector2 point, IReadOnlyList<Node> points) => JordanAlgorithm(point, GetPositions(points));

    public static Vector2 NearestPointOnLine(Vector2 linePnt, Vector2 lineDir, Vector2 pnt)
    {
        var direction = lineDir.Length() > MinLength ? Vector2.Normalize(lineDir) : Vector2.Zero;
        return linePnt + direction * Vector2.Dot(pnt - linePnt, direction);
    }

    /// <summary>The centre of the area, not the average of the corners.</summary>
    public static Vector2 GetCentroidIn2D(IReadOnlyList<Node> corners)
    {
        var points = GetPositions(corners);
        var sum = Vector2.Zero;
        var area = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            var (current, next) = (points[i], points[(i + 1) % points.Length]);
            var crossProduct = current.X * next.Y - current.Y * next.X;
            area += crossProduct;
            sum += (current + next) * crossProduct;
        }
        return sum / (3 * area);
    }

    /// <summary>
    /// For infinite lines. False if they are parallel or don't meet. There is no tolerance, so rounding can keep oblique lines from meeting.
    /// </summary>
    public static bool LineLineIntersection(Vector3 linePoint1, Vector3 lineDir1, Vector3 linePoint2, Vector3 lineDir2, out Vector3 intersectionPoint)
    {
        var delta = linePoint2 - linePoint1;
        var normal = Vector3.Cross(lineDir1, lineDir2);
        var intersects = IsNearZero(Vector3.Dot(delta, normal)) && !IsNearZero(normal.LengthSquared());
        intersectionPoint = intersects
            ? linePoint1 + lineDir1 * (Vector3.Dot(Vector3.Cross(delta, lineDir2), normal) / normal.LengthSquared())
            : Vector3.Zero;
        return intersects;
    }

    public static bool LineLineIntersectionPoints(
        Vector3 line1point1, Vector3 line1point2, Vector3 line2point1, Vector3 line2point2, out Vector3 intersectionPoint) =>
        LineLineIntersection(line1point1, line1point2 - line1point1, line2point1, line2point2 - line2point1, out intersectionPoint);

    /// <summary>Only checks whether the point is in the box between the two others.</summary>
    public static bool IsPointOnLine(Vector3 linePoint1, Vector3 linePoint2, Vector3 point) =>
        InBetween(linePoint1.X, linePoint2.X, point.X) && InBetween(linePoint1.Y, linePoint2.Y, point.Y) && InBetween(linePoint1.Z, linePoint2.Z, point.Z);

    /// <summary>Includes both ends, which can be in any order.</summary>
    public static bool InBetween(float min, float max, float value) => value >= MathF.Min(min, max) && value <= MathF.Max(min, max);

    /// <summary>Maps the range to 0 to 1. Values outside are clamped.</summary>
    public static float Normalize(float min, float max, float value) =>
        value > max ? 1 : value < min ? 0 : (value - min) / (max - min);

    /// <summary>Practically only 0 itself, because <see cref="float.Epsilon"/> is the smallest number above it.</summary>
    static bool IsNearZero(float number) => MathF.Abs(number) < float.Epsilon * 8;

    static Vector2[] GetPositions(IReadOnlyList<Node> nodes) => [.. nodes.Select(node => node.Position)];
}
