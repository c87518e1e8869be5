using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Images that hang askew, laid over one another and then painted as one. Only for a window without a graphics card: there the canvas
/// takes five times as long to turn a pixel. It is a sheet of paper that is used again and again, so painting allocates nothing.
/// </summary>
sealed unsafe class Collage
{
    /// <summary>Places in an image are counted in parts of a pixel.</summary>
    const int Bits = 16, One = 1 << Bits;

    [ThreadStatic]
    static Collage? shared;

    readonly int width, height;
    readonly SKBitmap pixels;
    readonly uint* paper;
    readonly SKImage image;
    SKRectI area;

    Collage(int width, int height)
    {
        (this.width, this.height) = (width, height);
        pixels = new SKBitmap(new SKImageInfo(width, height));
        paper = (uint*)pixels.GetPixels();
        image = SKImage.FromPixels(pixels.Info, (nint)paper);
    }

    /// <summary>An empty one. Each thread has one sheet, so the collage before is gone.</summary>
    /// <param name="place">The pixels of the canvas that will be covered.</param>
    /// <returns>None where nobody would see it.</returns>
    public static Collage? Begin(SKCanvas canvas, SKRect place)
    {
        // The edges are soft.
        place.Inflate(1, 1);
        place.Intersect(canvas.DeviceClipBounds);
        return place.IsEmpty ? null : Begin(SKRectI.Ceiling(place, outwards: true));
    }

    /// <inheritdoc cref="Begin(SKCanvas, SKRect)"/>
    public static Collage Begin(SKRectI area)
    {
        if (shared is null || area.Width > shared.width || area.Height > shared.height)
        {
            var (width, height) = (Math.Max(area.Width, shared?.width ?? 512), Math.Max(area.Height, shared?.height ?? 512));
            shared?.image.Dispose();
            shared?.pixels.Dispose();
            shared = new(width, height);
        }
        shared.area = area;
        for (var row = 0; row < area.Height; row++)
            new Span<uint>(shared.paper + row * shared.width, area.Width).Clear();
        return shared;
    }

    /// <summary>Lays a part of an image over what is there.</summary>
    /// <param name="image">Has the colours of the platform, multiplied with their alpha.</param>
    /// <param name="part">In its pixels. Nothing beside it is seen.</param>
    /// <param name="toCanvas">From the part's upper left corner to the pixels of the canvas.</param>
    public void Lay(SKPixmap image, SKRectI part, SKMatrix toCanvas)
    {
        if (!toCanvas.TryInvert(out var toPart))
            return;
        var stride = image.RowBytes / sizeof(uint);
        var source = new Source((uint*)image.GetPixels() + part.Top * stride + part.Left, stride, part.Width, part.Height);
        var (stepX, stepY) = ((int)(toPart.ScaleX * One), (int)(toPart.SkewY * One));
        for (var row = 0; row < area.Height; row++)
        {
            // From the middle of a pixel to the middles of those around it.
            var begin = toPart.MapPoint(area.Left + .5f, area.Top + row + .5f) - new SKPoint(.5f, .5f);
            var (from, to) = (0, area.Width);
            Narrow(begin.X, toPart.ScaleX, part.Width, ref from, ref to);
            Narrow(begin.Y, toPart.SkewY, part.Height, ref from, ref to);
            if (from < to)
                LayRow(source, paper + row * width, from, to, (int)(begin.X * One), (int)(begin.Y * One), stepX, stepY);
        }
    }

    public void Paint(SKCanvas canvas, SKPaint paint)
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, SKRect.Create(area.Width, area.Height), area, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.Restore();
    }

    /// <summary>An image of its own.</summary>
    public SKImage Copy() => SKImage.FromPixelCopy(new SKImageInfo(area.Width, area.Height), (nint)paper, width * sizeof(uint));

    /// <summary>Leaves out the pixels of a row that lie too far before the part or behind it.</summary>
    static void Narrow(float begin, float step, int length, ref int from, ref int to)
    {
        if (MathF.Abs(step) * One < 1)
        {
            if (begin <= -1 || begin >= length)
                to = from;
            return;
        }
        var (one, other) = ((-1 - begin) / step, (length - begin) / step);
        from = (int)Math.Clamp(MathF.Floor(MathF.Min(one, other)), from, to);
        to = (int)Math.Clamp(MathF.Ceiling(MathF.Max(one, other)), from, to);
    }

    static void LayRow(Source source, uint* row, int from, int to, int x, int y, int stepX, int stepY)
    {
        var (first, last) = (from, to);
        while (first < last && !source.Surrounds(x + first * stepX, y + first * stepY))
            first++;
        while (first < last && !source.Surrounds(x + (last - 1) * stepX, y + (last - 1) * stepY))
            last--;
        LayEdge(from, first);
        LayInside(source.Pixels, source.Stride, row + first, row + last, x + first * stepX, y + first * stepY, stepX, stepY);
        LayEdge(last, to);

        void LayEdge(int from, int to)
        {
            for (var i = from; i < to; i++)
            {
                var (placeX, placeY) = (x + i * stepX, y + i * stepY);
                var (column, line) = (placeX >> Bits, placeY >> Bits);
                row[i] = Mix(source.PairAt(column, line), source.PairAt(column, line + 1), placeX, placeY, row[i]);
            }
        }
    }

    /// <summary>Each pixel lies between four of the image.</summary>
    // Most of the time goes by here, so it isn't translated hastily first.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void LayInside(uint* image, int stride, uint* paper, uint* end, int x, int y, int stepX, int stepY)
    {
        for (; paper < end; paper++, x += stepX, y += stepY)
        {
            var place = image + (y >> Bits) * stride + (x >> Bits);
            var (upper, lower) = (*(ulong*)place, *(ulong*)(place + stride));
            if ((upper | lower) != 0)
                *paper = Mix(upper, lower, x, y, *paper);
        }
    }

    /// <summary>Mixes two pairs of pixels by how near a place is to each, and lays the result over another pixel.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Mix(ulong upper, ulong lower, int x, int y, uint under)
    {
        // All four colours at once. What overflows on the way comes back.
        var left = Vector128.WidenLower(Vector128.CreateScalar(upper).AsByte());
        left = (left << 8) + (Vector128.WidenLower(Vector128.CreateScalar(lower).AsByte()) - left) * Vector128.Create((ushort)(byte)(y >> Bits - 8)) >> 8;
        var right = Vector128.Shuffle(left.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16();
        var color = (left << 8) + (right - left) * Vector128.Create((ushort)(byte)(x >> Bits - 8)) >> 8;
        if (under != 0)
        {
            var below = Vector128.WidenLower(Vector128.CreateScalar(under).AsByte()) * Vector128.Create((ushort)(255 - color.GetElement(3))) + Vector128.Create((ushort)128);
            color += below + (below >> 8) >> 8;
        }
        return Vector128.Shuffle(color.AsByte(), Vector128.Create((byte)0, 2, 4, 6, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)).AsUInt32().ToScalar();
    }

    /// <summary>A part of an image. Around it everything is transparent.</summary>
    readonly struct Source(uint* pixels, int stride, int width, int height)
    {
        public uint* Pixels => pixels;

        public int Stride => stride;

        /// <summary>Whether there are four pixels around a place.</summary>
        public bool Surrounds(int x, int y) => (uint)(x >> Bits) < (uint)(width - 1) && (uint)(y >> Bits) < (uint)(height - 1);

        /// <summary>Two pixels beside each other.</summary>
        public ulong PairAt(int column, int row)
        {
            if ((uint)row >= (uint)height)
                return 0;
            var first = pixels + row * stride + column;
            return ((uint)column < (uint)width ? *first : 0) | ((uint)(column + 1) < (uint)width ? (ulong)first[1] << 32 : 0);
        }
    }
}
