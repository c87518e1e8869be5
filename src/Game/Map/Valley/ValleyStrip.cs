namespace Brindlefog;

/// <summary>What goes through the whole valley at one depth. Far strips move slower than the ground.</summary>
abstract class ValleyStrip : Node
{
    readonly float pace;

    /// <param name="pace">Its way, compared with that of the ground.</param>
    /// <param name="depth">Where it stands among the others.</param>
    protected ValleyStrip(float pace, float depth)
    {
        this.pace = pace;
        Position = new(0, depth);
        LetsPointerThrough = true;
    }

    protected sealed override void OnDraw(DrawContext context)
    {
        var valley = (Valley)Parent!;
        var (from, to) = valley.Sight(pace);
        context.Canvas.Save();
        // From the node's place to the upper left corner of the strip.
        context.Canvas.Translate(valley.Scroll * (1 - pace), Position.Y - Valley.WholeHeight);
        OnDraw(context, from, to);
        context.Canvas.Restore();
    }

    /// <summary>Draws at least what the window shows of it, from its upper left corner.</summary>
    protected abstract void OnDraw(DrawContext context, float from, float to);
}
