namespace Engine;

/// <summary>
/// The part of its parent that a node is attached to, from 0, 0 (lower left) to 1, 1 (upper right). Where <c>Min</c> and
/// <c>Max</c> are equal, the node keeps its own size; where they differ, it stretches with the parent.
/// </summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    public static readonly Anchors Fill = Of(0, 0, 1, 1);

    public static readonly Anchors BottomLeft = Of(0, 0, 0, 0);
    public static readonly Anchors Bottom = Of(.5f, 0, .5f, 0);
    public static readonly Anchors BottomRight = Of(1, 0, 1, 0);
    public static readonly Anchors Left = Of(0, .5f, 0, .5f);
    public static readonly Anchors Center = Of(.5f, .5f, .5f, .5f);
    public static readonly Anchors Right = Of(1, .5f, 1, .5f);
    public static readonly Anchors TopLeft = Of(0, 1, 0, 1);
    public static readonly Anchors Top = Of(.5f, 1, .5f, 1);
    public static readonly Anchors TopRight = Of(1, 1, 1, 1);

    /// <summary>Stretches in one direction only.</summary>
    public static readonly Anchors TopEdge = Of(0, 1, 1, 1);
    public static readonly Anchors BottomEdge = Of(0, 0, 1, 0);
    public static readonly Anchors LeftEdge = Of(0, 0, 0, 1);
    public static readonly Anchors FullWidth = Of(0, .5f, 1, .5f);

    public static Anchors Of(float left, float bottom, float right, float top) => new(new(left, bottom), new(right, top));
}
