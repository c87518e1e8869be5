namespace Brindlefog.Framework;

/// <summary>What something used to cost, struck through.</summary>
public class OldPrice : DynamicFont
{
    public OldPrice(string price = "") : base(FontStyle.Digits)
    {
        Color = Palette.DisabledText;
        HasOutline = false;
        Text = price;
    }

    protected override void OnDrawAbove(DrawContext context)
    {
        var (width, height) = (Size.X, Size.Y);
        context.Canvas.DrawLine(-6, height * .8f, width + 6, height * .24f, Paints.Stroke(Palette.Ink.Faded(context.Alpha), 9));
        context.Canvas.DrawLine(-6, height * .8f, width + 6, height * .24f, Paints.Stroke(PillowColor.Red.Bottom.Faded(context.Alpha), 5));
    }
}
