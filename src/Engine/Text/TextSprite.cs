using SkiaSharp;

namespace Engine.Text;

/// <summary>Small pictures between the letters. Measures are multiples of the font size.</summary>
static class TextSprite
{
    public const float Height = 1.2f;

    public static float Width(string name) => Height;

    public static void Paint(SKCanvas canvas, string name, SKRect box, float alpha)
    {
    }
}
