/*
 * Draws a wooden board with two nails behind a line of text. The board is drawn from the current
 * size, so it follows the text.
 */
namespace Brindlefog;

/// <summary>Text on a wooden board.</summary>
sealed class WoodSign : Stack
{
    static readonly SKColor light = new(0xfff0c48c), dark = new(0xffd39a5c), nail = new(0xff9c6a3c);

    readonly DynamicFont label;

    /// <summary>
    /// The padding of 30 at the sides keeps the text clear of the nails, which reach 17 + 4 = 21
    /// inwards.
    /// </summary>
    public WoodSign() : base(new EdgeInsets(30, 6, 30, 8))
    {
        IgnoresPointer = true;
        Add(label = new DynamicFont(FontStyle.Value) { FontSize = 28, Color = Palette.Ink, Horizontal = HorizontalAlignment.Center });
    }

    public string Text { set => label.Text = value; }

    protected override bool StretchesByDefault => false;

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawShadow(3, 9, Size.X - 6, Size.Y - 4, 12);
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 10, dark);
        canvas.DrawGradientBox(6, 6, Size.X - 12, Size.Y - 12, 8, light, dark);
        canvas.DrawCircle(17, 17, 4, Paints.Fill(nail));
        canvas.DrawCircle(Size.X - 17, 17, 4, Paints.Fill(nail));
    }
}
