using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// A small picture that is rotated, stretched and faded in every frame. It is drawn around the origin of its drawing, from cached images,
/// so that a frame only copies pixels.
/// </summary>
public sealed class Sprite
{
    /// <summary>An image of step 1 has 2 pixels per unit, one of step -2 a quarter.</summary>
    const int MinStep = -2;
    const int MaxStep = 2;

    static readonly ConcurrentDictionary<string, Sprite> cache = new();

    [ThreadStatic]
    static SKPaint? paint;

    readonly Lazy<Picture> picture;
    readonly Lazy<SKImage?>?[] images = new Lazy<SKImage?>?[MaxStep - MinStep + 1];

    /// <param name="picture">Called once, when the picture is first needed, on any thread.</param>
    public Sprite(Func<Picture> picture) => this.picture = new(picture);

    /// <summary>In the units of its drawing; up is negative.</summary>
    public SKRect Bounds => picture.Value.Bounds;

    /// <param name="picture">A name for <see cref="Pictures.Get"/>, such as "fight/hit-blow".</param>
    public static Sprite Get(string picture) => cache.GetOrAdd(picture, static name => new(() => Pictures.Get(name)));

    /// <summary>Renders the images in the background, so that the first sprite doesn't stop the game.</summary>
    /// <param name="scale">Pixels per unit of the drawing.</param>
    public static Task Prepare(IEnumerable<Sprite> sprites, float scale)
    {
        Sprite[] requested = [.. sprites];
        return Task.Run(() =>
        {
            foreach (var sprite in requested)
                _ = sprite.GetImage(GetStep(scale));
        });
    }

    public void Draw(SKCanvas canvas, float alpha = 1, SKColorFilter? filter = null)
    {
        if (Find(GetStep(canvas.PixelsPerUnit())) is not { } image)
            return;
        paint ??= new();
        paint.Color = SKColors.White.MultiplyAlpha(alpha);
        paint.ColorFilter = filter;
        canvas.DrawImage(image, Bounds, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>Takes an image that is one step too large if it exists already. A smaller one would look blurred.</summary>
    SKImage? Find(int step)
    {
        for (var larger = step; larger <= Math.Min(step + 1, MaxStep); larger++)
            if (images[larger - MinStep] is { IsValueCreated: true, Value: { } image })
                return image;
        return GetImage(step);
    }

    SKImage? GetImage(int step)
    {
        ref var image = ref images[step - MinStep];
        if (image is null)
            Interlocked.CompareExchange(ref image, new(() => Render(step)), null);
        return image.Value;
    }

    SKImage? Render(int step)
    {
        var scale = MathF.Pow(2, step);
        return picture.Value.Render((int)MathF.Ceiling(Bounds.Width * scale), (int)MathF.Ceiling(Bounds.Height * scale));
    }

    /// <summary>The smallest step with at least this scale. A tenth of a step less doesn't look blurred.</summary>
    static int GetStep(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) - .1f), MinStep, MaxStep);
}
