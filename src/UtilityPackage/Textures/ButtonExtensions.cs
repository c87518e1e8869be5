/*
 * Derives the state colours of a button from one base colour and stores them in its first
 * ColorBlock, which is added if none exists.
 */
namespace Brindlefog.Utilities;

public static class ButtonExtensions
{
    /// <summary>Colours a button: paler under the pointer, darker while pressed.</summary>
    public static void SetColor(this Button button, SKColor color)
    {
        if (button.FindDescendants<ColorBlock>().FirstOrDefault() is not { } colors)
            button.Add(colors = new ColorBlock());
        color.ToHsv(out var hue, out var saturation, out var value);
        colors.Normal = colors.Selected = color;
        // A saturation of 80 becomes 44; grey has none, so it looks the same under the pointer.
        colors.Highlighted = SKColor.FromHsv(hue, saturation * .55f, value);
        colors.Pressed = SKColor.FromHsv(hue, saturation, value * .7f);
    }
}
