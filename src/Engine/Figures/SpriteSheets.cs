namespace Engine;

/// <summary>The sprite sheets of everybody who is on the screen, made in the background. Those of one look and size are shared.</summary>
sealed class SpriteSheets(PartLibrary parts)
{
    const int Smallest = -6, Largest = 4;

    /// <summary>The smallest take some 12 kB, and twice as much with each step. All together may take 256 MB.</summary>
    readonly RecentItems<(string Parts, int Size), Task<SpriteSheet>> recent = new(20_000, key => 1 << (key.Size - Smallest));

    /// <summary>Sizes come in steps, so that a moving camera does not ask for a new sheet in each frame.</summary>
    public static int SizeOf(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 2), Smallest, Largest);

    public Task<SpriteSheet> Get(string?[] worn, int size) => recent.Get((string.Join(' ', worn), size), key =>
    {
        var copy = worn.ToArray();
        return Task.Run(() => SpriteSheet.Create(parts, copy, MathF.Pow(2, key.Size / 2f)));
    });
}
