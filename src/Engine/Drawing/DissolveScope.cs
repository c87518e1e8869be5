using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Dissolves what is painted until this is disposed, along an uneven edge that glows:
/// <c>using (DissolveScope.Begin(canvas, box, amount, glow)) ...</c>
/// </summary>
public readonly ref struct DissolveScope
{
    const int Steps = 50;

    /// <summary>Width and height of the noise in pixels, and how many grains of each size lie along them.</summary>
    const int Side = 256, LargeGrains = 10, SmallGrains = 28;

    /// <summary>Computed once: for every pixel of every frame the noise would cost the CPU half a second.</summary>
    static readonly Lazy<float[]> noise = new(CreateNoise);

    static readonly BoundedCache<(int, SKColor), (SKPaint Glow, SKPaint Keep)> cache = new(2 * Steps);

    readonly SKCanvas? canvas;
    readonly SKRect box;
    readonly (SKPaint Glow, SKPaint Keep) paints;

    DissolveScope(SKCanvas canvas, SKRect box, (SKPaint, SKPaint) paints)
    {
        this.canvas = canvas;
        this.box = box;
        this.paints = paints;
        canvas.Save();
        canvas.ClipRect(box);
        canvas.SaveLayer(box, paint: null);
    }

    /// <param name="box">Must contain everything that is painted.</param>
    /// <param name="amount">0 leaves everything as it is, 1 leaves nothing.</param>
    public static DissolveScope Begin(SKCanvas canvas, SKRect box, float amount, SKColor glow)
    {
        var step = (int)MathF.Round(Math.Clamp(amount, 0, 1) * Steps);
        return step == 0 ? default : new DissolveScope(canvas, box, cache.Get((step, glow), Create));
    }

    public void Dispose()
    {
        if (canvas is null)
            return;
        canvas.Translate(box.Left, box.Top);
        // Stretches the noise over a large box instead of repeating it.
        canvas.Scale(MathF.Max(1, MathF.Max(box.Width, box.Height) / Side));
        canvas.DrawPaint(paints.Glow);
        canvas.DrawPaint(paints.Keep);
        canvas.Restore();
        canvas.Restore();
    }

    static (SKPaint, SKPaint) Create((int Step, SKColor Glow) key)
    {
        // Nearly all values of the noise lie between 0.16 and 0.84. An edge at 2 is above all of them, so that nothing is left.
        var edge = key.Step == Steps ? 2 : 0.16f + 0.68f * key.Step / Steps;
        return (
            new SKPaint { Shader = CreateShader(edge + 0.1f, edge + 0.03f, key.Glow), BlendMode = SKBlendMode.SrcATop },
            new SKPaint { Shader = CreateShader(edge - 0.015f, edge + 0.015f, SKColors.White), BlendMode = SKBlendMode.DstIn });
    }

    /// <summary>Transparent where the noise is <paramref name="from"/>, fully coloured where it is <paramref name="to"/>.</summary>
    // A clamped image in full colour, because the CPU paints any other pattern five times as slowly.
    static SKShader CreateShader(float from, float to, SKColor color)
    {
        Span<uint> shades = stackalloc uint[256];
        for (var i = 0; i < shades.Length; i++)
            shades[i] = (uint)SKPMColor.PreMultiply(color.MultiplyAlpha(i / 255f));
        using var bitmap = new SKBitmap(new SKImageInfo(Side, Side));
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (var i = 0; i < pixels.Length; i++)
        {
            var progress = Math.Clamp((noise.Value[i] - from) / (to - from), 0, 1);
            pixels[i] = shades[(int)(255 * Ease.SmoothStep(progress))];
        }
        bitmap.SetImmutable();
        using var image = SKImage.FromBitmap(bitmap);
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    static float[] CreateNoise()
    {
        var values = new float[Side * Side];
        for (var y = 0; y < Side; y++)
        {
            for (var x = 0; x < Side; x++)
                values[y * Side + x] = GetNoise(x, y, LargeGrains) * 0.65f + GetNoise(x, y, SmallGrains) * 0.35f;
        }
        return values;
    }

    static float GetNoise(float x, float y, int grains)
    {
        (x, y) = (x * grains / Side, y * grains / Side);
        var (left, top) = ((int)x, (int)y);
        var (fractionX, fractionY) = (x - left, y - top);
        (fractionX, fractionY) = (Ease.SmoothStep(fractionX), Ease.SmoothStep(fractionY));
        return float.Lerp(
            float.Lerp(Hash(left, top, grains), Hash(left + 1, top, grains), fractionX),
            float.Lerp(Hash(left, top + 1, grains), Hash(left + 1, top + 1, grains), fractionX),
            fractionY);
    }

    /// <summary>A pseudo-random number from 0 to 1.</summary>
    static float Hash(int x, int y, int grains)
    {
        var hash = (uint)(x % grains) * 0x9E3779B1u ^ (uint)(y % grains) * 0x85EBCA77u ^ (uint)grains;
        hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
        return ((hash ^ hash >> 13) & 0xFFFF) / 65535f;
    }
}
