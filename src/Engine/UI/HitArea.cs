namespace Engine;

/// <summary>An invisible area that the pointer can hit: a rectangle, an ellipse or a polygon.</summary>
public class HitArea : Node
{
    /// <summary>Whether the area is an ellipse.</summary>
    public bool IsRound { get; init; }

    /// <summary>Makes the area a polygon with these corners, in local space.</summary>
    public IReadOnlyList<Vector2>? Corners { get; init; }

    public override bool Contains(Vector2 canvasPoint)
    {
        if (Corners is { } corners)
            return IsInside(corners, CanvasToLocal(canvasPoint));
        if (!IsRound)
            return base.Contains(canvasPoint);
        var away = (CanvasToLocal(canvasPoint) - Bounds.Center) / (Size / 2);
        return away.LengthSquared() < 1;
    }

    /// <summary>A point is inside if a line from it to the right crosses the edges an odd number of times.</summary>
    static bool IsInside(IReadOnlyList<Vector2> corners, Vector2 point)
    {
        var isInside = false;
        for (int i = 0, before = corners.Count - 1; i < corners.Count; before = i++)
        {
            var (a, b) = (corners[i], corners[before]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                isInside = !isInside;
        }
        return isInside;
    }
}
