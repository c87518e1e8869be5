using SkiaSharp;

namespace Brindlefog.Framework;

/// <summary>The named looks of text in the sizes and colours that the controls need.</summary>
public static class Texts
{
    /// <summary>Heavy letters with an outline in ink: titles and whatever can be pressed.</summary>
    public static TextStyle Outlined(float size, SKColor color, float outline) =>
        FontSelector.GetStyleSetting(FontStyle.Button) with { Size = size, Color = color, Material = new(Palette.Ink, outline), Wrap = false };

    /// <summary>Heavy letters without an outline: names, amounts.</summary>
    public static TextStyle Heavy(float size, SKColor color) =>
        FontSelector.GetStyleSetting(FontStyle.Button) with { Size = size, Color = color, Material = TextMaterial.Plain, Wrap = false };

    public static TextStyle Body(float size, SKColor color) =>
        FontSelector.GetStyleSetting(FontStyle.Description) with { Size = size, Color = color };

    /// <summary>Lets a text shrink where there is too little room for it, and ends it with dots where even that is not enough.</summary>
    public static TextStyle Shrinking(this TextStyle style) => style with { SmallestSize = MathF.Min(style.Size, 20), Ellipsis = true };
}
