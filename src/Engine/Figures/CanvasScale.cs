using SkiaSharp;

namespace Engine.Figures;

static class CanvasScale
{
    /// <summary>How many pixels one unit of the canvas has, whatever turned or mirrored it.</summary>
    public static float PixelsPerUnit(this SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        return MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
    }
}
