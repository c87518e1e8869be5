namespace Brindlefog.Framework;

/// <summary>A former price, struck through.</summary>
public class OldPrice : DynamicFont
{
    /// <summary>Readable on wood and on panels.</summary>
    static readonly SKColor faded = Palette.Color(0xe0cba8);

    public OldPrice(string price = "") : base(FontStyle.Digits)
    {
        Color = faded;
        HasOutline = false;
        Text = price;
    }

    protected override void OnDrawForeground(DrawContext context)
    {
        // Only through the number, not through the currency icon behind it.
        var (width, height) = (Text.EndsWith('>') ? Size.X - Size.Y * .8f : Size.X + 4, Size.Y);
        context.Canvas.DrawLine(-4, height * .58f, width, height * .44f, Paints.Stroke(ButtonColor.Red.Top.MultiplyAlpha(context.Alpha), 5));
    }
}
