using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>Draws a part of an image into a <see cref="CompositeLayer"/>.</summary>
/// <param name="sheet">Holds the sheet on which the layer lies. The reference keeps its pixels alive.</param>
/// <param name="target">The upper left pixel of the layer on the sheet.</param>
/// <param name="canvasArea">The pixels of the canvas that the layer covers.</param>
/// <param name="toPart">Maps pixels of the canvas to pixels of the part.</param>
readonly unsafe struct ImageBlit(CompositeLayer sheet, uint* target, SKRectI canvasArea, SKPixmap image, SKRectI part, SKMatrix toPart)
{
    /// <summary>Positions in the image are fixed-point numbers.</summary>
    const int FractionBits = 16, One = 1 << FractionBits;

    public bool HasSameTarget(in ImageBlit other) => Target == other.Target;

    uint* Target => target;

    public void Execute()
    {
        var width = sheet.Width;
        var stride = image.RowBytes / sizeof(uint);
        var source = new Source((uint*)image.GetPixels() + part.Top * stride + part.Left, stride, part.Width, part.Height);
        var (stepX, stepY) = ((int)(toPart.ScaleX * One), (int)(toPart.SkewY * One));
        for (var row = 0; row < canvasArea.Height; row++)
        {
            // Interpolation runs between pixel centres, which lie at .5.
            var begin = toPart.MapPoint(canvasArea.Left + .5f, canvasArea.Top + row + .5f) - new SKPoint(.5f, .5f);
            var (from, to) = (0, canvasArea.Width);
            LimitRange(begin.X, toPart.ScaleX, part.Width, ref from, ref to);
            LimitRange(begin.Y, toPart.SkewY, part.Height, ref from, ref to);
            if (from < to)
                BlitRow(source, target + row * width, from, to, (int)(begin.X * One), (int)(begin.Y * One), stepX, stepY);
        }
    }

    /// <summary>Limits the range to the pixels of a row that the part can reach along one axis.</summary>
    static void LimitRange(float begin, float step, int length, ref int from, ref int to)
    {
        if (MathF.Abs(step) * One < 1)
        {
            if (begin <= -1 || begin >= length)
                to = from;
            return;
        }
        var (first, second) = ((-1 - begin) / step, (length - begin) / step);
        from = (int)Math.Clamp(MathF.Floor(MathF.Min(first, second)), from, to);
        to = (int)Math.Clamp(MathF.Ceiling(MathF.Max(first, second)), from, to);
    }

    static void BlitRow(Source source, uint* row, int from, int to, int x, int y, int stepX, int stepY)
    {
        var (insideFrom, insideTo) = (from, to);
        while (insideFrom < insideTo && !source.Surrounds(x + insideFrom * stepX, y + insideFrom * stepY))
            insideFrom++;
        while (insideFrom < insideTo && !source.Surrounds(x + (insideTo - 1) * stepX, y + (insideTo - 1) * stepY))
            insideTo--;
        BlitEdge(from, insideFrom);
        BlitInside(
            source.Pixels, source.Stride, row + insideFrom, row + insideTo, x + insideFrom * stepX, y + insideFrom * stepY, stepX, stepY);
        BlitEdge(insideTo, to);

        void BlitEdge(int from, int to)
        {
            for (var i = from; i < to; i++)
            {
                var (sourceX, sourceY) = (x + i * stepX, y + i * stepY);
                var (column, line) = (sourceX >> FractionBits, sourceY >> FractionBits);
                row[i] = BlendPixel(source.PairAt(column, line), source.PairAt(column, line + 1), sourceX, sourceY, row[i]);
            }
        }
    }

    /// <summary>For pixels whose four neighbours are all inside the image.</summary>
    // Most of the time is spent here, so it skips the JIT's quick first tier.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void BlitInside(uint* image, int stride, uint* target, uint* end, int x, int y, int stepX, int stepY)
    {
        for (; target < end; target++, x += stepX, y += stepY)
        {
            var source = image + (y >> FractionBits) * stride + (x >> FractionBits);
            var (upper, lower) = (*(ulong*)source, *(ulong*)(source + stride));
            if ((upper | lower) != 0)
                *target = BlendPixel(upper, lower, x, y, *target);
        }
    }

    /// <summary>Interpolates between two pairs of pixels and blends the result over <paramref name="backdrop"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint BlendPixel(ulong upper, ulong lower, int x, int y, uint backdrop)
    {
        // All four channels at once. Intermediate values may overflow, the result doesn't.
        var left = Vector128.WidenLower(Vector128.CreateScalar(upper).AsByte());
        left = (left << 8) + (Vector128.WidenLower(Vector128.CreateScalar(lower).AsByte()) - left) * Vector128.Create((ushort)(byte)(y >> FractionBits - 8)) >> 8;
        var right = Vector128.Shuffle(left.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16();
        var color = (left << 8) + (right - left) * Vector128.Create((ushort)(byte)(x >> FractionBits - 8)) >> 8;
        if (backdrop != 0)
        {
            var transparency = Vector128.Create((ushort)(255 - color.GetElement(3)));
            var visible = Vector128.WidenLower(Vector128.CreateScalar(backdrop).AsByte()) * transparency + Vector128.Create((ushort)128);
            // Divides by 255.
            color += visible + (visible >> 8) >> 8;
        }
        var lowBytes = Vector128.Create((byte)0, 2, 4, 6, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
        return Vector128.Shuffle(color.AsByte(), lowBytes).AsUInt32().ToScalar();
    }

    /// <summary>A part of an image, with transparency around it.</summary>
    readonly struct Source(uint* pixels, int stride, int width, int height)
    {
        public uint* Pixels => pixels;

        public int Stride => stride;

        /// <summary>Whether all four neighbours of a position are inside.</summary>
        public bool Surrounds(int x, int y) => (uint)(x >> FractionBits) < (uint)(width - 1) && (uint)(y >> FractionBits) < (uint)(height - 1);

        /// <summary>Two adjacent pixels of a row.</summary>
        public ulong PairAt(int column, int row)
        {
            if ((uint)row >= (uint)height)
                return 0;
            var first = pixels + row * stride + column;
            return ((uint)column < (uint)width ? *first : 0) | ((uint)(column + 1) < (uint)width ? (ulong)first[1] << 32 : 0);
        }
    }
}
