namespace Brindlefog.Utilities;

/// <summary>Channels go from 0 to 1. The Set methods return a changed copy.</summary>
public static class ColorExtensions
{
    extension(SKColorF color)
    {
        public SKColorF SetR(float red) => color.WithRed(red);

        public SKColorF SetG(float green) => color.WithGreen(green);

        public SKColorF SetB(float blue) => color.WithBlue(blue);

        public SKColorF SetA(float alpha) => color.WithAlpha(alpha);

        /// <summary>
        /// 0 gives a grey of the same brightness, 1 the colour itself, more a stronger colour, whose channels can be outside 0 to 1. The
        /// result is opaque.
        /// </summary>
        public SKColorF ChangeSaturation(float change)
        {
            var grey = MathF.Sqrt(.299f * color.Red * color.Red + .587f * color.Green * color.Green + .114f * color.Blue * color.Blue);
            return new(Stretch(color.Red), Stretch(color.Green), Stretch(color.Blue));

            float Stretch(float channel) => grey + (channel - grey) * change;
        }

        /// <summary>Six digits, without a number sign.</summary>
        public string Hex() => color.HexRGBA()[..6];

        /// <summary>Eight digits, the opacity last.</summary>
        public string HexRGBA()
        {
            var rgba = (SKColor)color;
            return Convert.ToHexString([rgba.Red, rgba.Green, rgba.Blue, rgba.Alpha]);
        }
    }
}
