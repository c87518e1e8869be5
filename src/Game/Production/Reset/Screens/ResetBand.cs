/*
 * Draws one arrow-shaped strip with an icon, a value and an optional label; ResetUI stacks six of
 * them in two columns. The constructor fixes the shape and the order of the content through
 * isGain, and Show later sets the text, picks the colours and asks for a redraw. OnDraw builds the
 * outline anew from the current Size, so the owner can change the width and the shape follows.
 */
namespace Brindlefog;

/// <summary>A band with a point to the right, for one thing that the player loses or gets.</summary>
sealed class ResetBand : Node
{
    /// <summary>
    /// Also the depth of the notch in a gain. The padding of the row includes it on that side,
    /// which keeps the content clear of the slanted edges.
    /// </summary>
    const float PointLength = 56;

    static readonly (SKColor Top, SKColor Bottom) neutral = (new(0xff4a3a8a), new(0xff35275a));
    static readonly (SKColor Top, SKColor Bottom) loss = (new(0xff7c2f55), new(0xff5a2144));
    static readonly (SKColor Top, SKColor Bottom) gain = (new(0xff2f8a52), new(0xff1f6340));

    readonly bool isGain;
    readonly DynamicFont value;
    (SKColor Top, SKColor Bottom) color = neutral;

    /// <param name="labelKey">The localization key of a label beside the value, or empty.</param>
    public ResetBand(Node icon, bool isGain, string labelKey = "")
    {
        this.isGain = isGain;
        Size = new(680, 132);
        value = new DynamicFont(FontStyle.Title1) { FontSize = 56, Shrinks = true, Color = Palette.Text, Grow = 1, Horizontal = HorizontalAlignment.Center };
        var label = labelKey.Length == 0 ? null : new DynamicFont(FontStyle.Title3, labelKey)
        {
            FontSize = 36, Shrinks = true, Wrap = true, Color = Palette.Text, Grow = 1, Horizontal = HorizontalAlignment.Center,
        };
        // The 8 at the bottom matches the strip that OnDraw leaves for the shadow, so the content
        // is centred on the band and not on the whole node.
        var row = new Row(12) { Padding = isGain ? new(PointLength + 16, 0, 24, 8) : new(24, 0, PointLength + 8, 8) };
        row.Add(isGain ? [label, value, icon] : [icon, value, label]);
        row.Fill();
        Children = [row];
    }

    /// <param name="isColored">False for a neutral colour.</param>
    public void Show(string text, bool isColored)
    {
        value.Text = text;
        value.Color = !isColored ? Palette.Text : isGain ? Palette.Success : Palette.Warning;
        color = !isColored ? neutral : isGain ? gain : loss;
        // The colours are a plain field that OnDraw reads, so a change needs a redraw.
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        // A node with a height of 132 has a band of 124. The shadow is the same shape 8 lower, and
        // ends at 132.
        var (width, height) = (Size.X, Size.Y - 8);
        using var shape = CreateShape(width, height);
        canvas.Save();
        canvas.Translate(0, 8);
        canvas.DrawPath(shape, Paints.Fill(Palette.Night.MultiplyAlpha(.5f * context.Alpha)));
        canvas.Restore();
        canvas.DrawPath(shape, Paints.VerticalGradient(color.Top, color.Bottom, 0, height, context.Alpha));
        canvas.DrawPath(shape, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));
    }

    /// <summary>
    /// The caller must dispose of the path. At 680 x 124, a loss has its tip at (676, 62) and its
    /// slanted edges start at x = 624, while a gain ends straight at 676 and is notched as far as
    /// (56, 62).
    /// </summary>
    SKPath CreateShape(float width, float height)
    {
        using var builder = new SKPathBuilder();
        // The last corner of a gain is a notch, which fits the point of another band.
        builder.AddPoly(isGain
            ? [new(4, 4), new(width - 4, 4), new(width - 4, height), new(4, height), new(PointLength, height / 2)]
            : [new(4, 4), new(width - PointLength, 4), new(width - 4, height / 2), new(width - PointLength, height), new(4, height)], close: true);
        return builder.Detach();
    }
}
