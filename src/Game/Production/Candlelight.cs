namespace Brindlefog;

/// <summary>A flickering light over a flame in a picture.</summary>
sealed class Candlelight : Node
{
    readonly Sprite light;
    readonly int flame;

    /// <param name="x">The distance from the left edge of the picture to the flame.</param>
    /// <param name="y">The distance from the upper edge.</param>
    /// <param name="flame">Lights with different numbers flicker differently.</param>
    /// <param name="color">The name of one of the map's lights.</param>
    public Candlelight(float x, float y, int flame, string color = "gold")
    {
        (this.flame, light) = (flame, Sprite.Get("map#light_" + color));
        (PinnedTo, Pivot, Position, Size, IgnoresPointer) = (Anchors.TopLeft, new(.5f), new(x, -y), Vector2.Zero, true);
    }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context) => light.Draw(context.Canvas, context.Alpha * Lights.Flicker(context.Time, flame));
}
