namespace Brindlefog.Framework;

/// <summary>Draws the body of the buttons: a soft face on a darker lip, which disappears when the button is pressed.</summary>
public static class ButtonPainter
{
    /// <summary>How far the upper edge of the face sinks.</summary>
    const float PressDistance = 16;

    /// <param name="pressAmount">0 up, 1 pressed. Below 0 while the button swings back.</param>
    /// <param name="hoverAmount">Highlight under the pointer, from 0 to 1.</param>
    public static void Paint(SKCanvas canvas, Vector2 size, ButtonColor color, float pressAmount, float hoverAmount, bool isEnabled)
    {
        var (width, height) = (size.X, size.Y);
        PaintBody(canvas, size, Metrics.ButtonRadius, color, pressAmount, hoverAmount, isEnabled);
        if (!isEnabled)
            return;
        var highlightHeight = (height - 22) * .34f;
        var highlight = color.Light.MultiplyAlpha(.55f * (1 - pressAmount));
        canvas.DrawBox(13, 11 + pressAmount * PressDistance, width - 26, highlightHeight, MathF.Min(13, highlightHeight / 2), highlight);
    }

    /// <summary>Draws a round button. Its height must be its width plus 8.</summary>
    public static void PaintRound(SKCanvas canvas, Vector2 size, ButtonColor color, float pressAmount, float hoverAmount, bool isEnabled)
    {
        var width = size.X;
        PaintBody(canvas, size, width / 2 - 3, color, pressAmount, hoverAmount, isEnabled);
        if (!isEnabled || pressAmount >= 1)
            return;
        var shine = SKRect.Create(.17f * width, .165f * width + pressAmount * PressDistance, .66f * width, .6f * width);
        var pen = Paints.Stroke(color.Light.MultiplyAlpha(.6f * (1 - pressAmount)), .08f * width);
        canvas.DrawArc(shine, startAngle: -155.4f, sweepAngle: 130.8f, useCenter: false, pen);
    }

    static void PaintBody(SKCanvas canvas, Vector2 size, float radius, ButtonColor color, float pressAmount, float hoverAmount, bool isEnabled)
    {
        var (width, height) = (size.X, size.Y);
        if (!isEnabled)
        {
            canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, radius, color.DisabledLip);
            canvas.DrawBox(6, 6, width - 12, height - 22, radius - 3, color.DisabledFace);
            return;
        }
        canvas.DrawShadow(3, 11, width - 6, height - 3, radius + 3, 1 - pressAmount);
        canvas.DrawOutlinedBox(3, 3 + pressAmount * Metrics.Lip, width - 6, height - 6 - pressAmount * Metrics.Lip, radius, color.Lip);
        var glow = .35f * hoverAmount * (1 - Math.Clamp(pressAmount, 0, 1));
        var (top, bottom) = (color.Top.Lerp(color.Bottom, pressAmount), color.Bottom);
        canvas.DrawGradientBox(
            6, 6 + pressAmount * PressDistance, width - 12, height - 22 - pressAmount * 6, radius - 3,
            top.Lerp(color.Light, glow), bottom.Lerp(color.Light, glow));
    }
}
