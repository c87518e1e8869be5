using System.Collections.Concurrent;

namespace Engine;

/// <summary>The fonts that are shipped with the game, and those of the system for all characters that these lack.</summary>
public static class Fonts
{
    /// <summary>The language tag of fonts with colour emoji. Other fonts may have some emoji in black and white.</summary>
    const string EmojiLanguage = "und-Zsye";

    static readonly Lazy<List<FontFace>> shipped = new(LoadShipped);
    static readonly ConcurrentDictionary<(string Family, int Weight, bool Italic), FontFace> matches = new();
    static readonly ConcurrentDictionary<(int Codepoint, int Weight, string Language), FontFace?> fallbacks = new();
    static readonly ConcurrentDictionary<string, FontFace> systemFaces = new();

    /// <summary>
    /// The player's language, such as "ja" or "zh-Hant". Chinese, Japanese and Korean draw some common characters differently.
    /// </summary>
    public static string Language
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShapedText.ClearCache();
            TextLayout.ClearCache();
        }
    } = "";

    internal static FontFace Find(string family, int weight, bool italic) =>
        matches.GetOrAdd((family, weight, italic), static key =>
        {
            // The family name of a face may include its weight, as in "Open Sans ExtraBold".
            // A face that is wrongly upright or italic counts like one whose weight is off by 50.
            var shippedFace = shipped.Value
                .Where(face => face.Typeface.FamilyName.StartsWith(key.Family, StringComparison.OrdinalIgnoreCase))
                .MinBy(face => Math.Abs(face.Typeface.FontWeight - key.Weight)
                    + (face.Typeface.IsItalic == key.Italic ? 0 : 50));
            if (shippedFace is not null)
                return shippedFace;
            var slant = key.Italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
            var style = new SKFontStyle(key.Weight, (int)SKFontStyleWidth.Normal, slant);
            return GetSystemFace(SKFontManager.Default.MatchFamily(key.Family, style) ?? SKTypeface.Default);
        });

    /// <summary>A system font for a character that the preferred font lacks, or the preferred font if none has it.</summary>
    internal static FontFace FindFallback(int codepoint, int weight, FontFace preferred, bool isEmoji = false) =>
        fallbacks.GetOrAdd((codepoint, weight, isEmoji ? EmojiLanguage : Language), static key =>
        {
            var style = new SKFontStyle(key.Weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
            string[]? languages = key.Language.Length > 0 ? [key.Language] : null;
            var typeface = SKFontManager.Default.MatchCharacter(null, style, languages, key.Codepoint);
            var face = typeface is null ? null : GetSystemFace(typeface);
            return face?.Contains(key.Codepoint) == true ? face : null;
        }) ?? preferred;

    static FontFace GetSystemFace(SKTypeface typeface) =>
        systemFaces.GetOrAdd(
            $"{typeface.PostScriptName} {typeface.FamilyName} {typeface.FontWeight}",
            static (_, typeface) => new FontFace(typeface), typeface);

    static List<FontFace> LoadShipped()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "fonts");
        var faces = new List<FontFace>();
        if (!Directory.Exists(folder))
            return faces;
        foreach (var file in Directory.EnumerateFiles(folder).Order(StringComparer.Ordinal))
        {
            if (SKTypeface.FromFile(file) is { } typeface)
                faces.Add(new FontFace(typeface));
        }
        return faces;
    }
}
