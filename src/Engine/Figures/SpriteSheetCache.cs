namespace Engine;

/// <summary>Renders sprite sheets in the background and caches them. Figures with the same parts and size share one.</summary>
sealed class SpriteSheetCache(PartLibrary library)
{
    /// <summary>From an eighth to four times the size of the drawing.</summary>
    const int MinSizeStep = -6, MaxSizeStep = 4;

    /// <summary>In bytes: 256 MB.</summary>
    const int Capacity = 256 << 20;

    readonly BoundedCache<(string Parts, int SizeStep), Task<SpriteSheet>> cache =
        new(Capacity, sheet => sheet.IsCompletedSuccessfully ? sheet.Result.Image.Info.BytesSize64 : 0);

    /// <summary>
    /// The smallest step whose sheet has at least this scale. Step n stands for the scale 2^(n/2). There are only these steps, so that a
    /// moving camera doesn't need a new sheet in each frame.
    /// </summary>
    public static int GetSizeStep(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 2), MinSizeStep, MaxSizeStep);

    public Task<SpriteSheet> Get(string?[] parts, int sizeStep) => cache.Get((string.Join(' ', parts), sizeStep), key =>
    {
        // The figure may change its parts before they are rendered.
        var copy = parts.ToArray();
        return Task.Run(() => SpriteSheet.Create(library, copy, MathF.Pow(2, key.SizeStep / 2f)));
    });
}
