/*
 * Adds drawing methods to SKCanvas, so that controls share the same fills, ink outlines, shadows
 * and clips. The outlined shapes fill first and stroke afterwards, which keeps the inner half of
 * the outline visible. Position and size describe the shape's edge, so an outline of 6 reaches 3
 * beyond it.
 */
namespace Brindlefog.Framework;

/// <summary>The basic shapes of the interface.</summary>
public static class Shapes
{
    const byte ShadowAlpha = 115;

    /// <summary>
    /// Dashes of 26 with spaces of 20. The pattern starts 8 into a dash, so the first one is 18
    /// long.
    /// </summary>
    static readonly SKPathEffect dashes = SKPathEffect.CreateDash([26, 20], 8);

    /// <summary>
    /// One per thread, reused by ClipBox. It is created on first use there, because an initializer
    /// would run for only one thread.
    /// </summary>
    [ThreadStatic]
    static SKRoundRect? clip;

    extension(SKCanvas canvas)
    {
        public void DrawBox(float x, float y, float width, float height, float radius, SKColor color) =>
            canvas.DrawRoundRect(x, y, width, height, radius, radius, Paints.Fill(color));

        /// <summary>Draws a box with an outline, half of which is outside.</summary>
        public void DrawOutlinedBox(float x, float y, float width, float height, float radius, SKColor color)
        {
            canvas.DrawBox(x, y, width, height, radius, color);
            canvas.DrawRoundRect(x, y, width, height, radius, radius, Pen);
        }

        /// <summary>Draws a box with a vertical gradient.</summary>
        public void DrawGradientBox(float x, float y, float width, float height, float radius, SKColor top, SKColor bottom) =>
            canvas.DrawRoundRect(x, y, width, height, radius, radius, Paints.VerticalGradient(top, bottom, y, y + height));

        // A strength of 1 gives an opacity of 115 / 255, about .45, and .5 gives half of that.
        public void DrawShadow(float x, float y, float width, float height, float radius, float strength = 1) =>
            canvas.DrawBox(x, y, width, height, radius, Palette.Night.MultiplyAlpha(strength * ShadowAlpha / 255));

        /// <summary>Draws a dashed outline.</summary>
        public void DrawDashedBox(float x, float y, float width, float height, float radius, SKColor color)
        {
            var pen = Paints.Stroke(color, Metrics.OutlineWidth);
            pen.PathEffect = dashes;
            canvas.DrawRoundRect(x, y, width, height, radius, radius, pen);
            // Taken off again so that the dashes don't stay on the paint if it is used for another
            // stroke.
            pen.PathEffect = null;
        }

        /// <summary>Draws a highlight along an upper left corner.</summary>
        public void DrawCornerHighlight(SKPath path, SKColor color, float width = 5) => canvas.DrawPath(path, Paints.Stroke(color, width));

        /// <summary>Clips to a round box until the canvas is restored.</summary>
        public void ClipBox(SKRect box, float radius)
        {
            // SetRect replaces the box of the previous call. The clip only narrows what is already
            // set, so callers save the canvas before and restore it afterwards.
            clip ??= new();
            clip.SetRect(box, radius, radius);
            canvas.ClipRoundRect(clip, SKClipOperation.Intersect, true);
        }

        public void DrawOutlinedPath(SKPath path, SKColor color)
        {
            canvas.DrawPath(path, Paints.Fill(color));
            canvas.DrawPath(path, Pen);
        }
    }

    static SKPaint Pen => Paints.Stroke(Palette.Ink, Metrics.OutlineWidth);
}
