namespace Brindlefog.Framework;

/// <summary>A former price, struck through.</summary>
public class OldPrice : DynamicFont
{
    /// <summary>Readable on wood and on panels.</summary>
    static readonly SKColor textColor = Palette.Color(0xe0cba8);

    public OldPrice(string price = "") : base(FontStyle.Digits)
    {
        Color = textColor;
        HasOutline = false;
        Text = price;
    }

    protected override void OnDrawForeground(DrawContext context)
    {
        // Only through the number, not through the currency icon after it.
        var end = Text.EndsWith('>') ? Size.X - Size.Y * .8f : Size.X + 4;
        context.Canvas.DrawLine(-4, Size.Y * .58f, end, Size.Y * .44f, Paints.Stroke(ButtonColor.Red.Top.MultiplyAlpha(context.Alpha), 5));
    }
}
