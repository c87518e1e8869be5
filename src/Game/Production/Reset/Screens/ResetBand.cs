namespace Brindlefog;

/// <summary>A band with a point to the right, for one thing that the player loses or gets.</summary>
sealed class ResetBand : Node
{
    const float Tip = 56;

    static readonly (SKColor Top, SKColor Bottom) nothing = (new(0xff4a3a8a), new(0xff35275a)), loss = (new(0xff7c2f55), new(0xff5a2144)), gain = (new(0xff2f8a52), new(0xff1f6340));

    readonly bool isGain;
    readonly DynamicFont value;
    (SKColor Top, SKColor Bottom) color = nothing;

    /// <param name="labelKey">The localization key of a label beside the value, or empty.</param>
    public ResetBand(Node sign, bool isGain, string labelKey = "")
    {
        this.isGain = isGain;
        Size = new(680, 132);
        value = new DynamicFont(FontStyle.Title1) { FontSize = 56, Shrinks = true, Color = Palette.Text, Grow = 1, Horizontal = HorizontalAlignment.Center };
        var label = labelKey.Length > 0 ? new DynamicFont(FontStyle.Title3, labelKey) { FontSize = 36, Shrinks = true, Wrap = true, Color = Palette.Text, Grow = 1, Horizontal = HorizontalAlignment.Center } : null;
        var row = new Row(12) { Padding = isGain ? new(Tip + 16, 0, 24, 8) : new(24, 0, Tip + 8, 8) };
        row.Add(isGain ? [label, value, sign] : [sign, value, label]);
        row.Fill();
        Children = [row];
    }

    /// <param name="isSomething">False for a neutral colour.</param>
    public void Show(string text, bool isSomething)
    {
        value.Text = text;
        value.Color = !isSomething ? Palette.Text : isGain ? Palette.Gain : Palette.Warning;
        color = !isSomething ? nothing : isGain ? gain : loss;
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y - 8);
        using var shape = Cut(width, height);
        canvas.Save();
        canvas.Translate(0, 8);
        canvas.DrawPath(shape, Paints.Fill(Palette.Night.MultiplyAlpha(.5f * context.Alpha)));
        canvas.Restore();
        canvas.DrawPath(shape, Paints.VerticalGradient(color.Top, color.Bottom, 0, height, context.Alpha));
        canvas.DrawPath(shape, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));
    }

    SKPath Cut(float width, float height)
    {
        using var builder = new SKPathBuilder();
        // The last corner of a gain is a notch, which fits the point of another band.
        builder.AddPoly(isGain
            ? [new(4, 4), new(width - 4, 4), new(width - 4, height), new(4, height), new(Tip, height / 2)]
            : [new(4, 4), new(width - Tip, 4), new(width - 4, height / 2), new(width - Tip, height), new(4, height)], true);
        return builder.Detach();
    }
}
