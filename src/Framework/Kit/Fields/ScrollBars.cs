namespace Brindlefog.Framework;

/// <summary>
/// The scroll bars of a <see cref="ScrollArea"/>: <c>area.Add(new ScrollBars())</c>. The vertical one can be dragged, because some lists
/// have ten thousand rows.
/// </summary>
public class ScrollBars : Node
{
    const float Thickness = 10, Shortest = 40;

    /// <summary>The thumb can also be grabbed this far beside it.</summary>
    const float Reach = 8;

    Vector2 wanted;

    public ScrollBars()
    {
        Fill();
        Pointer.BeginDrag = _ => wanted = ((ScrollArea)Parent!).Offset;
        Pointer.Drag = Drag;
    }

    /// <summary>Only the vertical thumb takes the pointer.</summary>
    public override bool Contains(Vector2 canvasPoint)
    {
        var point = CanvasToLocal(canvasPoint);
        var thumb = FindUpright();
        return !thumb.IsEmpty && SKRect.Inflate(thumb, Reach, 0).Contains(point.X - Bounds.Min.X, Bounds.Max.Y - point.Y);
    }

    protected override void OnDraw(DrawContext context)
    {
        Draw(context, FindUpright());
        Draw(context, FindLevel());
    }

    static void Draw(DrawContext context, SKRect thumb)
    {
        if (!thumb.IsEmpty)
            context.Canvas.DrawBox(thumb.Left, thumb.Top, thumb.Width, thumb.Height, Thickness / 2, Palette.Rim.MultiplyAlpha(.7f * context.Alpha));
    }

    static (float Start, float Length) PlaceThumb(float seen, float whole, float offset, float most)
    {
        var length = MathF.Max(Shortest, seen * seen / whole);
        return (Math.Clamp(offset / most, 0, 1) * (seen - length), length);
    }

    /// <summary>Measured from the upper left corner; empty if there is nothing to scroll.</summary>
    SKRect FindUpright()
    {
        if (Parent is not ScrollArea { Content: { } content, Direction: not ScrollDirection.Horizontal, LargestOffset.Y: > 0 and var most } area)
            return SKRect.Empty;
        var (top, length) = PlaceThumb(area.Size.Y, content.Size.Y, area.Offset.Y, most);
        return SKRect.Create(area.Size.X - Thickness, top, Thickness, length);
    }

    SKRect FindLevel()
    {
        if (Parent is not ScrollArea { Content: { } content, Direction: not ScrollDirection.Vertical, LargestOffset.X: > 0 and var most } area)
            return SKRect.Empty;
        var (left, length) = PlaceThumb(area.Size.X, content.Size.X, area.Offset.X, most);
        return SKRect.Create(left, area.Size.Y - Thickness, length, Thickness);
    }

    void Drag(PointerEvent e)
    {
        var area = (ScrollArea)Parent!;
        var way = area.Size.Y - FindUpright().Height;
        var moved = CanvasToLocal(e.Position - e.Delta).Y - CanvasToLocal(e.Position).Y;
        wanted.Y += moved * area.LargestOffset.Y / MathF.Max(1, way);
        area.ScrollTo(wanted);
    }
}
