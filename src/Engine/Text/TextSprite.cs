namespace Engine;

/// <summary>Icons within a text. Measures are multiples of the font size.</summary>
static class TextSprite
{
    public const float Height = 1.35f;

    public static float Width(string name)
    {
        var size = Find(name).Size;
        return Height * size.X / size.Y;
    }

    /// <summary>Ignores underscores, because texts write "evolution_blue" for the currency "evolutionblue".</summary>
    public static Picture Find(string name) =>
        Pictures.Get("icons/" + name.Replace("_", "", StringComparison.Ordinal).ToLowerInvariant());
}
