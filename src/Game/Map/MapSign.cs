/*
 * Draws a rounded box behind a column of two labels. The setters push text and colors straight
 * into the labels, while OnDraw reads IsLocked for the color of the box.
 */
namespace Brindlefog;

/// <summary>The name of a house, with an optional second line in gold.</summary>
sealed class MapSign : Stack
{
    static readonly SKColor unlockedColor = new(0xff3d2d66);

    readonly DynamicFont name;
    readonly DynamicFont detail;

    public MapSign(string nameKey) : base(new EdgeInsets(28, 9, 28, 12))
    {
        IgnoresPointer = true;
        Add(new Column(-8)
        {
            Children =
            [
                (name = new DynamicFont(FontStyle.Value, nameKey) { FontSize = 32 }),
                (detail = new DynamicFont(FontStyle.Value) { FontSize = 28, Color = Palette.Gold, Active = false }),
            ],
        });
        MinSize = new(0, 60);
    }

    /// <summary>
    /// An empty string hides the second line; null isn't accepted, because the length is read.
    /// </summary>
    public string Detail
    {
        set
        {
            detail.Text = value;
            detail.Active = value.Length > 0;
        }
    }

    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            name.Color = value ? Palette.SecondaryText : Palette.Text;
            Invalidate();
        }
    }

    protected override bool StretchesByDefault => false;

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        // At the minimum height of 60 the radius is 27, half of the 54 high box, so the ends are
        // full semicircles. From a height of 66 it stays at 30.
        var radius = MathF.Min(Size.Y / 2 - 3, 30);
        canvas.DrawShadow(3, 9, Size.X - 6, Size.Y - 3, radius);
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, radius, IsLocked ? Palette.Ground : unlockedColor);
    }
}
