namespace Engine.Figures;

/// <summary>The sprite sheets of everybody who is on the screen, made in the background. Those of one look and size are shared.</summary>
sealed class SpriteSheets(PartLibrary parts)
{
    /// <summary>Some hundred figures on a large screen. Whoever still shows a forgotten sheet keeps it.</summary>
    const int Most = 400;

    readonly Dictionary<(string Parts, int Size), Task<SpriteSheet>> sheets = [];

    /// <summary>Sizes come in steps, so that a moving camera does not ask for a new sheet in each frame.</summary>
    public static int SizeOf(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 2), -6, 4);

    public Task<SpriteSheet> Get(string?[] worn, int size)
    {
        var key = (string.Join(' ', worn), size);
        lock (sheets)
        {
            if (sheets.TryGetValue(key, out var sheet))
                return sheet;
            if (sheets.Count >= Most)
                sheets.Clear();
            var copy = worn.ToArray();
            sheet = Task.Run(() => SpriteSheet.Create(parts, copy, MathF.Pow(2, size / 2f)));
            sheets.Add(key, sheet);
            return sheet;
        }
    }
}
