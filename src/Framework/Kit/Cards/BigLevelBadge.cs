/*
 * Paints a coin in fixed coordinates for a 132-unit square and puts two texts on it, so another
 * Size would not scale the coin.
 */
namespace Brindlefog.Framework;

/// <summary>The large coin on a portrait, with a word and a number.</summary>
public class BigLevelBadge : Node
{
    /// <summary>
    /// Runs about 42 from the centre of the upper disc (66, 62), so the 8-wide stroke stays within
    /// its radius of 53.
    /// </summary>
    static readonly SKPath shine = SKPath.ParseSvgPathData("M26 50 A42 42 0 0 1 58 22");

    readonly DynamicFont number;

    public BigLevelBadge()
    {
        Size = new(132);
        Children =
        [
            (Word = new DynamicFont(FontStyle.Button) { FontSize = 26, Shrinks = true, MaxSize = new(106, 40), Position = new(0, 25) }),
            (number = new DynamicFont(FontStyle.Button) { FontSize = 52, Position = new(0, -11) }),
        ];
    }

    public LocalizedText Word { get; }

    public string Number { get => number.Text; set => number.Text = value; }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var gold = ButtonColor.Gold;
        canvas.DrawShadow(6, 12, 120, 120, 60);
        canvas.DrawOutlinedBox(6, 6, 120, 120, 60, gold.Lip);
        // Leaves 3 of the lip visible above but 11 below (126 - 115), which gives the coin its
        // thickness.
        canvas.DrawGradientBox(13, 9, 106, 106, 53, gold.Top, gold.Bottom);
        canvas.DrawPath(shine, Paints.Stroke(gold.Light, 8));
    }
}
