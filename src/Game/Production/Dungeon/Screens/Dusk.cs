namespace Brindlefog;

/// <summary>Who looks at one room sees the others in the dark.</summary>
sealed class Dusk : Node
{
    readonly float depth;

    /// <param name="depth">1 is black night.</param>
    public Dusk(float depth)
    {
        this.depth = depth;
        LetsPointerThrough = true;
        this.Fill(-600, -600, -600, -600);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.Faded(depth * context.Alpha)));
}
