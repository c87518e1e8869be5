namespace Engine;

public static class ColorExtensions
{
    extension(SKColor color)
    {
        /// <summary>Multiplies the opacity with <paramref name="alpha"/>, from 0 to 1.</summary>
        public SKColor MultiplyAlpha(float alpha) => color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Clamp(alpha, 0, 1)));

        /// <summary>Blends with another colour: 0 is this one, 1 the other.</summary>
        public SKColor Lerp(SKColor other, float amount) => amount <= 0 ? color : amount >= 1 ? other : new(
            LerpChannel(color.Red, other.Red, amount), LerpChannel(color.Green, other.Green, amount),
            LerpChannel(color.Blue, other.Blue, amount), LerpChannel(color.Alpha, other.Alpha, amount));
    }

    static byte LerpChannel(byte from, byte to, float amount) => (byte)MathF.Round(from + (to - from) * amount);
}
