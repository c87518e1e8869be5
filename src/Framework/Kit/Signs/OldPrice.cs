namespace Brindlefog.Framework;

/// <summary>What something used to cost, struck through.</summary>
public class OldPrice : DynamicFont
{
    /// <summary>To be read on wood and on panels.</summary>
    static readonly SKColor faded = Palette.Color(0xe0cba8);

    public OldPrice(string price = "") : base(FontStyle.Digits)
    {
        Color = faded;
        HasOutline = false;
        Text = price;
    }

    protected override void OnDrawAbove(DrawContext context)
    {
        // Only the number: what it is paid in has not changed.
        var (width, height) = (Text.EndsWith('>') ? Size.X - Size.Y * .8f : Size.X + 4, Size.Y);
        context.Canvas.DrawLine(-4, height * .58f, width, height * .44f, Paints.Stroke(PillowColor.Red.Top.Faded(context.Alpha), 5));
    }
}
