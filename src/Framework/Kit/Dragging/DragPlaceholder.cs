namespace Brindlefog.Framework;

/// <summary>The dashed placeholder of a card that is being dragged.</summary>
public sealed class DragPlaceholder : Node
{
    protected override void OnDraw(DrawContext context)
    {
        var (width, height) = (Size.X, Size.Y);
        context.Canvas.DrawBox(6, 6, width - 12, height - 12, 20, Palette.Ground.MultiplyAlpha(.55f * context.Alpha));
        context.Canvas.DrawDashedBox(9, 9, width - 18, height - 18, 18, Palette.Rim.MultiplyAlpha(context.Alpha));
    }
}
