namespace Engine;

public static class ColorExtensions
{
    extension(SKColor color)
    {
        /// <summary>The colour with so much of its opacity: 0 nothing, 1 as it is.</summary>
        public SKColor Faded(float alpha) => color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Clamp(alpha, 0, 1)));

        /// <summary>The colour on the way to another one: 0 this, 1 the other.</summary>
        public SKColor Towards(SKColor other, float amount) => amount <= 0 ? color : amount >= 1 ? other : new(
            Between(color.Red, other.Red, amount), Between(color.Green, other.Green, amount),
            Between(color.Blue, other.Blue, amount), Between(color.Alpha, other.Alpha, amount));
    }

    static byte Between(byte one, byte other, float amount) => (byte)MathF.Round(one + (other - one) * amount);
}
