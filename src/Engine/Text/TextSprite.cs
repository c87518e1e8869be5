namespace Engine;

/// <summary>Icons between the letters, as high as a line. Measures are multiples of the font size.</summary>
static class TextSprite
{
    public const float Height = 1.35f;

    public static float Width(string name)
    {
        var size = Find(name).Size;
        return Height * size.X / size.Y;
    }

    /// <summary>Texts write "evolution_blue" where currencies are called "evolutionblue": both find the icon.</summary>
    public static Picture Find(string name) =>
        Pictures.Get("icons/" + name.Replace("_", "", StringComparison.Ordinal).ToLowerInvariant());
}
