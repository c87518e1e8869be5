namespace Engine;

/// <summary>Renders sprite sheets in the background and caches them. Figures with the same parts and size share one.</summary>
sealed class SpriteSheetCache(PartLibrary parts)
{
    const int Smallest = -6, Largest = 4;

    /// <summary>In bytes: 256 MB.</summary>
    const int Capacity = 256 << 20;

    readonly BoundedCache<(string Parts, int Size), Task<SpriteSheet>> recent =
        new(Capacity, sheet => sheet.IsCompletedSuccessfully ? sheet.Result.Image.Info.BytesSize64 : 0);

    /// <summary>Sizes come in steps, so that a moving camera doesn't need a new sheet in each frame.</summary>
    public static int SizeOf(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 2), Smallest, Largest);

    public Task<SpriteSheet> Get(string?[] worn, int size) => recent.Get((string.Join(' ', worn), size), key =>
    {
        var copy = worn.ToArray();
        return Task.Run(() => SpriteSheet.Create(parts, copy, MathF.Pow(2, key.Size / 2f)));
    });
}
