namespace Brindlefog;

/// <summary>Darkens the dungeon behind the details of one room.</summary>
sealed class Dusk : Node
{
    readonly float depth;

    /// <param name="depth">0 to 1, which hides everything.</param>
    public Dusk(float depth)
    {
        this.depth = depth;
        LetsPointerThrough = true;
        this.Fill(-600, -600, -600, -600);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.Faded(depth * context.Alpha)));
}
