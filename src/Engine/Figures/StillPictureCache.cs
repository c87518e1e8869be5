namespace Engine;

/// <summary>Renders the pictures of figures for cards and lists in the background and caches them.</summary>
sealed class StillPictureCache
{
    /// <summary>From a tenth to four times the size of the drawing.</summary>
    const int MinSizeStep = -14, MaxSizeStep = 8;

    /// <summary>About as many as a long list and two popups show.</summary>
    readonly BoundedCache<(FigureLook Look, int SizeStep), Task<StillPicture>> cache = new(300);

    /// <summary>
    /// The smallest step whose picture has at least this scale. Step n stands for the scale 2^(n/4). There are only these steps, so that a
    /// card that grows while it appears doesn't need a new picture in each frame.
    /// </summary>
    public static int GetSizeStep(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 4), MinSizeStep, MaxSizeStep);

    public Task<StillPicture> Get(FigureLook look, int sizeStep) =>
        cache.Get((look, sizeStep), static key => Task.Run(() => StillPicture.Create(key.Look, MathF.Pow(2, key.SizeStep / 4f))));
}
