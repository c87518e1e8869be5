namespace Brindlefog.Framework;

/// <summary>Draws the body of the buttons: a soft face on a darker lip, which disappears when the button is pressed.</summary>
public static class ButtonPainter
{
    /// <param name="sink">0 up, 1 pressed.</param>
    /// <param name="glow">Highlight under the pointer, from 0 to 1.</param>
    public static void Paint(SKCanvas canvas, Vector2 size, ButtonColor color, float sink, float glow, bool isEnabled)
    {
        var (width, height) = (size.X, size.Y);
        PaintBody(canvas, size, Metrics.ButtonRadius, color, sink, glow, isEnabled);
        if (!isEnabled)
            return;
        var band = (height - 22) * .34f;
        canvas.DrawBox(13, 11 + sink * 16, width - 26, band, MathF.Min(13, band / 2), color.Light.MultiplyAlpha(.55f * (1 - sink)));
    }

    /// <summary>Draws a round button. Its height must be its width plus 8.</summary>
    public static void PaintRound(SKCanvas canvas, Vector2 size, ButtonColor color, float sink, float glow, bool isEnabled)
    {
        var width = size.X;
        PaintBody(canvas, size, width / 2 - 3, color, sink, glow, isEnabled);
        if (!isEnabled || sink >= 1)
            return;
        var shine = SKRect.Create(.17f * width, .165f * width + sink * 16, .66f * width, .6f * width);
        canvas.DrawArc(shine, -155.4f, 130.8f, false, Paints.Stroke(color.Light.MultiplyAlpha(.6f * (1 - sink)), .08f * width));
    }

    static void PaintBody(SKCanvas canvas, Vector2 size, float radius, ButtonColor color, float sink, float glow, bool isEnabled)
    {
        var (width, height) = (size.X, size.Y);
        if (!isEnabled)
        {
            canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, radius, color.DisabledLip);
            canvas.DrawBox(6, 6, width - 12, height - 22, radius - 3, color.DisabledFace);
            return;
        }
        canvas.DrawShadow(3, 11, width - 6, height - 3, radius + 3, 1 - sink);
        canvas.DrawOutlinedBox(3, 3 + sink * Metrics.Lip, width - 6, height - 6 - sink * Metrics.Lip, radius, color.Lip);
        glow *= .35f * (1 - Math.Clamp(sink, 0, 1));
        var (top, bottom) = (color.Top.Lerp(color.Bottom, sink), color.Bottom);
        canvas.DrawGradientBox(
            6, 6 + sink * 16, width - 12, height - 22 - sink * 6, radius - 3,
            top.Lerp(color.Light, glow), bottom.Lerp(color.Light, glow));
    }
}
