namespace Brindlefog;

/// <summary>Something that spans the whole valley at one depth. Distant layers scroll slower than the ground.</summary>
abstract class ParallaxLayer : Node
{
    readonly float parallax;

    /// <param name="parallax">The scrolling speed relative to the ground.</param>
    /// <param name="depth">The Y position, which decides the drawing order.</param>
    protected ParallaxLayer(float parallax, float depth)
    {
        this.parallax = parallax;
        Position = new(0, depth);
        IgnoresPointer = true;
    }

    protected sealed override void OnDraw(DrawContext context)
    {
        var valley = (Valley)Parent!;
        var (from, to) = valley.GetVisibleRange(parallax);
        context.Canvas.Save();
        // Moves the origin from the node's position to the upper left corner of the layer.
        context.Canvas.Translate(valley.ScrollOffset * (1 - parallax), Position.Y - Valley.TotalHeight);
        OnDraw(context, from, to);
        context.Canvas.Restore();
    }

    /// <summary>
    /// Draws at least the part between <paramref name="from"/> and <paramref name="to"/>. The origin is the upper left corner of
    /// the layer.
    /// </summary>
    protected abstract void OnDraw(DrawContext context, float from, float to);
}
