namespace Engine;

public static class ColorExtensions
{
    extension(SKColor color)
    {
        /// <summary>The colour with so much of its opacity: 0 nothing, 1 as it is.</summary>
        public SKColor Faded(float alpha) => color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Clamp(alpha, 0, 1)));
    }
}
