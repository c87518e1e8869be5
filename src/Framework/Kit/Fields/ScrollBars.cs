namespace Brindlefog.Framework;

/// <summary>
/// The scroll bars of a <see cref="ScrollArea"/>: <c>area.Add(new ScrollBars())</c>. The vertical one can be dragged, because some lists
/// have ten thousand rows.
/// </summary>
public class ScrollBars : Node
{
    const float Thickness = 10, MinLength = 40;

    /// <summary>The thumb can also be grabbed this far beside it.</summary>
    const float GrabMargin = 8;

    /// <summary>Where the drag leads. The area glides there, so its own offset lags behind.</summary>
    Vector2 targetOffset;

    public ScrollBars()
    {
        Fill();
        Pointer.BeginDrag = _ => targetOffset = ((ScrollArea)Parent!).Offset;
        Pointer.Drag = Drag;
    }

    /// <summary>Only the vertical thumb takes the pointer.</summary>
    public override bool Contains(Vector2 canvasPoint)
    {
        var point = CanvasToLocal(canvasPoint);
        var thumb = GetVerticalThumb();
        return !thumb.IsEmpty && SKRect.Inflate(thumb, GrabMargin, 0).Contains(point.X - Bounds.Min.X, Bounds.Max.Y - point.Y);
    }

    protected override void OnDraw(DrawContext context)
    {
        Draw(context, GetVerticalThumb());
        Draw(context, GetHorizontalThumb());
    }

    static void Draw(DrawContext context, SKRect thumb)
    {
        if (!thumb.IsEmpty)
            context.Canvas.DrawBox(thumb.Left, thumb.Top, thumb.Width, thumb.Height, Thickness / 2, Palette.Rim.MultiplyAlpha(.7f * context.Alpha));
    }

    static (float Start, float Length) PlaceThumb(float visibleLength, float contentLength, float offset, float maxOffset)
    {
        var length = MathF.Max(MinLength, visibleLength * visibleLength / contentLength);
        return (Math.Clamp(offset / maxOffset, 0, 1) * (visibleLength - length), length);
    }

    /// <summary>Measured from the upper left corner; empty if there is nothing to scroll.</summary>
    SKRect GetVerticalThumb()
    {
        if (Parent is not ScrollArea { Content: { } content, Direction: not ScrollDirection.Horizontal, LargestOffset.Y: > 0 and var maxOffset } area)
            return SKRect.Empty;
        var (top, length) = PlaceThumb(area.Size.Y, content.Size.Y, area.Offset.Y, maxOffset);
        return SKRect.Create(area.Size.X - Thickness, top, Thickness, length);
    }

    SKRect GetHorizontalThumb()
    {
        if (Parent is not ScrollArea { Content: { } content, Direction: not ScrollDirection.Vertical, LargestOffset.X: > 0 and var maxOffset } area)
            return SKRect.Empty;
        var (left, length) = PlaceThumb(area.Size.X, content.Size.X, area.Offset.X, maxOffset);
        return SKRect.Create(left, area.Size.Y - Thickness, length, Thickness);
    }

    void Drag(PointerEvent e)
    {
        var area = (ScrollArea)Parent!;
        var trackLength = area.Size.Y - GetVerticalThumb().Height;
        var distance = CanvasToLocal(e.Position - e.Delta).Y - CanvasToLocal(e.Position).Y;
        targetOffset.Y += distance * area.LargestOffset.Y / MathF.Max(1, trackLength);
        area.ScrollTo(targetOffset);
    }
}
