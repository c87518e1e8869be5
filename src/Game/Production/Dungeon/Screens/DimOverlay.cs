namespace Brindlefog;

/// <summary>Darkens the dungeon behind the details of one room.</summary>
sealed class DimOverlay : Node
{
    readonly float opacity;

    /// <param name="opacity">0 to 1, which hides everything.</param>
    public DimOverlay(float opacity)
    {
        this.opacity = opacity;
        IgnoresPointer = true;
        // The window can be larger than the canvas.
        this.Fill(-600, -600, -600, -600);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.MultiplyAlpha(opacity * context.Alpha)));
}
