namespace Engine;

/// <summary>
/// Traces the solid shape of a drawing with a border around it, as a path of few corners that is fast to fill in each frame.
/// </summary>
static class Silhouette
{
    /// <summary>Pixels per unit of the drawing while tracing.</summary>
    const float Scale = .5f;

    /// <summary>How far the path may be off, in units of the drawing.</summary>
    const float Tolerance = 1.2f;

    /// <summary>The alpha from which a pixel is inside the shape.</summary>
    const byte Inside = 128;

    /// <summary>The alpha from which a pixel is solid: more opaque than the middle of any glow.</summary>
    const byte Solid = 230;

    /// <param name="border">In units of the drawing.</param>
    public static SKPath Trace(Picture drawing, float border)
    {
        // 3 empty pixels around the border, so that no outline touches the edge.
        var margin = border + 3 / Scale;
        var bounds = drawing.Bounds;
        bounds.Inflate(margin, margin);
        var (width, height) = ((int)MathF.Ceiling(bounds.Width * Scale), (int)MathF.Ceiling(bounds.Height * Scale));
        var shape = Widen(WithoutGlow(Rasterize(drawing, bounds, width, height), width), width, height, border * Scale);
        using var builder = new SKPathBuilder();
        foreach (var outline in TraceOutlines(shape, width, height))
        {
            var corners = Simplify(outline);
            // Small holes and specks are covered by the figure.
            if (MathF.Abs(Area(corners)) < border * border * Scale * Scale)
                continue;
            builder.AddPoly([.. corners.Select(corner => new SKPoint(bounds.Left + corner.X / Scale, bounds.Top + corner.Y / Scale))], close: true);
        }
        return builder.Detach();
    }

    static byte[] Rasterize(Picture drawing, SKRect bounds, int width, int height)
    {
        var pixels = new byte[width * height];
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Alpha8));
        var canvas = surface.Canvas;
        canvas.Scale(Scale);
        canvas.Translate(-bounds.Left, -bounds.Top);
        drawing.PaintUncached(canvas, drawing.Bounds);
        using var pixmap = surface.PeekPixels();
        for (var y = 0; y < height; y++)
            pixmap.GetPixelSpan<byte>().Slice(y * pixmap.RowBytes, width).CopyTo(pixels.AsSpan(y * width));
        return pixels;
    }

    /// <summary>Keeps solid pixels and the antialiased ones next to them.</summary>
    static byte[] WithoutGlow(byte[] shape, int width)
    {
        var solid = new byte[shape.Length];
        // The outermost pixels are always empty.
        for (var i = width + 1; i < shape.Length - width - 1; i++)
        {
            if (shape[i] > 0 && (IsSolid(i) || IsSolid(i - 1) || IsSolid(i + 1) || IsSolid(i - width) || IsSolid(i + width)))
                solid[i] = shape[i];
        }
        return solid;

        bool IsSolid(int pixel) => shape[pixel] >= Solid;
    }

    static byte[] Widen(byte[] shape, int width, int height, float border)
    {
        var widened = new byte[shape.Length];
        var reach = (int)MathF.Ceiling(border);
        for (var y = reach; y < height - reach; y++)
        {
            for (var x = reach; x < width - reach; x++)
            {
                if (shape[y * width + x] is not (var alpha and > 0))
                    continue;
                for (var dy = -reach; dy <= reach; dy++)
                {
                    for (var dx = -reach; dx <= reach; dx++)
                    {
                        // Partly covered pixels reach less far. The border fades out within a pixel, which keeps the path smooth.
                        var coverage = Math.Clamp(border + alpha / 255f - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                        ref var target = ref widened[(y + dy) * width + x + dx];
                        target = Math.Max(target, (byte)MathF.Round(255 * coverage));
                    }
                }
            }
        }
        return widened;
    }

    /// <summary>Traces the edge of the shape with marching squares, always with the inside on the same side.</summary>
    static IEnumerable<List<Vector2>> TraceOutlines(byte[] shape, int width, int height)
    {
        // The path crosses the sides of cells: side 2 * cell is the top of a cell, 2 * cell + 1 its left.
        var next = new Dictionary<int, int>();
        for (var y = 0; y < height - 1; y++)
        {
            for (var x = 0; x < width - 1; x++)
            {
                var cell = y * width + x;
                var (top, left, bottom, right) = (2 * cell, 2 * cell + 1, 2 * (cell + width), 2 * (cell + 1) + 1);
                var corners = (IsInside(cell) ? 8 : 0) + (IsInside(cell + 1) ? 4 : 0) + (IsInside(cell + width + 1) ? 2 : 0) + (IsInside(cell + width) ? 1 : 0);
                switch (corners)
                {
                    case 1: next[left] = bottom; break;
                    case 2: next[bottom] = right; break;
                    case 3: next[left] = right; break;
                    case 4: next[right] = top; break;
                    case 5: (next[left], next[right]) = (bottom, top); break;
                    case 6: next[bottom] = top; break;
                    case 7: next[left] = top; break;
                    case 8: next[top] = left; break;
                    case 9: next[top] = bottom; break;
                    case 10: (next[top], next[bottom]) = (left, right); break;
                    case 11: next[top] = right; break;
                    case 12: next[right] = left; break;
                    case 13: next[right] = bottom; break;
                    case 14: next[bottom] = left; break;
                }
            }
        }
        while (next.Count > 0)
        {
            var outline = new List<Vector2>();
            for (var side = next.Keys.First(); next.Remove(side, out var following); side = following)
                outline.Add(Crossing(side));
            yield return outline;
        }

        bool IsInside(int pixel) => shape[pixel] >= Inside;

        Vector2 Crossing(int side)
        {
            var (pixel, isLeft) = (side / 2, side % 2 == 1);
            var (first, second) = (shape[pixel], shape[pixel + (isLeft ? width : 1)]);
            var fraction = (Inside - first) / (float)(second - first);
            return new Vector2(pixel % width + .5f, pixel / width + .5f) + (isLeft ? new(0, fraction) : new(fraction, 0));
        }
    }

    /// <summary>Removes corners that hardly change the shape, with the Ramer-Douglas-Peucker algorithm.</summary>
    static List<Vector2> Simplify(List<Vector2> outline)
    {
        var farthest = Enumerable.Range(0, outline.Count).MaxBy(i => Vector2.DistanceSquared(outline[0], outline[i]));
        var corners = new List<Vector2>();
        SimplifyBetween(0, farthest);
        SimplifyBetween(farthest, outline.Count);
        return corners;

        void SimplifyBetween(int first, int last)
        {
            var (from, to) = (outline[first], outline[last % outline.Count]);
            var normal = to == from ? Vector2.Zero : Vector2.Normalize(new(from.Y - to.Y, to.X - from.X));
            var (maxDeviation, corner) = (Tolerance * Scale, 0);
            for (var i = first + 1; i < last; i++)
            {
                if (MathF.Abs(Vector2.Dot(outline[i] - from, normal)) is var deviation && deviation > maxDeviation)
                    (maxDeviation, corner) = (deviation, i);
            }
            if (corner == 0)
            {
                corners.Add(from);
                return;
            }
            SimplifyBetween(first, corner);
            SimplifyBetween(corner, last);
        }
    }

    /// <summary>Negative for a hole.</summary>
    static float Area(List<Vector2> corners)
    {
        var sum = 0f;
        for (var i = 0; i < corners.Count; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Count]);
            sum += from.X * to.Y - from.Y * to.X;
        }
        return sum / 2;
    }
}
