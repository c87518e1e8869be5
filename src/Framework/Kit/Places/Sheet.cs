namespace Brindlefog.Framework;

/// <summary>
/// The sheet on which a screen was drawn: everything has its place there, from the upper left corner. It lies in the middle of the
/// window, and gets smaller where the window is narrower than what is on it.
/// <code>
/// new Sheet(width: 1200) { Children = [new Panel { Size = new(800, 500) }.At(560, 300)] }
/// </code>
/// </summary>
public sealed class Sheet : Node
{
    /// <param name="width">So much of its middle is always to be seen.</param>
    public Sheet(float width)
    {
        Needed = width;
        this.Fill();
    }

    /// <summary>The size of a sheet.</summary>
    public static readonly Vector2 Whole = new(1920, 1080);

    /// <summary>So much of its middle is always to be seen.</summary>
    public float Needed
    {
        get;
        set
        {
            field = value;
            ForgetChildSpace();
        }
    }

    protected override Vector2 ChildArea => Whole;

    protected override Matrix3x2 ChildSpace
    {
        get
        {
            var scale = MathF.Min(1, Size.X / Needed);
            return Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Bounds.Center);
        }
    }

    protected override Vector2 MeasureContent(float width) => Whole;
}

public static class SheetExtensions
{
    /// <summary>Puts a node on a sheet, or on anything else that was drawn: so far from its left and its upper edge.</summary>
    public static T At<T>(this T node, float left, float top) where T : Node
    {
        node.PinnedTo = Anchors.TopLeft;
        node.Position = new(left, -top);
        return node;
    }
}
