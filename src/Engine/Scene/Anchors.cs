namespace Engine;

/// <summary>
/// Which part of its parent a node hangs on, from 0, 0 (lower left) to 1, 1 (upper right). Where both ends are the same the
/// node keeps its own size; where they differ it stretches with its parent.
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

    /// <summary>Along one whole edge, or through the middle.</summary>
    public static readonly Anchors WholeTop = Of(0, 1, 1, 1);
    public static readonly Anchors WholeBottom = Of(0, 0, 1, 0);
    public static readonly Anchors WholeLeft = Of(0, 0, 0, 1);
    public static readonly Anchors WholeWidth = Of(0, .5f, 1, .5f);

    public static Anchors Of(float left, float bottom, float right, float top) => new(new(left, bottom), new(right, top));
}
