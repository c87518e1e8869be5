namespace Brindlefog;

/// <summary>Flickers over a flame that was drawn.</summary>
sealed class Candlelight : Node
{
    readonly Sprite light;
    readonly int flame;

    /// <param name="x">From the left edge of the drawing to the flame.</param>
    /// <param name="y">From the upper edge.</param>
    /// <param name="flame">No two of them flicker alike.</param>
    /// <param name="color">One of those in which the valley is lit.</param>
    public Candlelight(float x, float y, int flame, string color = "gold")
    {
        (this.flame, light) = (flame, Sprite.Get("map#light_" + color));
        (PinnedTo, Pivot, Position, Size, LetsPointerThrough) = (Anchors.TopLeft, new(.5f), new(x, -y), Vector2.Zero, true);
    }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context) => light.Draw(context.Canvas, context.Alpha * Lights.Flicker(context.Time, flame));
}
