/*
 * Draws glows at fixed lamps and wisps that wander around fixed points, all moving with the
 * ground. Positions are in the layer's coordinates, which ParallaxLayer sets up before it calls
 * OnDraw with the visible range. Flicker also serves the glows of HousePicture.
 */
namespace Brindlefog;

/// <summary>Flickering lamps and drifting wisps.</summary>
sealed class Lights(float depth) : ParallaxLayer(parallax: 1, depth)
{
    static readonly (float X, float Y)[] lamps = [(556, 610), (1320, 606), (2406, 616), (2838, 600), (3370, 772), (182, 520)];

    static readonly (float X, float Y)[] wisps =
        [(392, 570), (930, 720), (1380, 590), (1690, 690), (2100, 700), (2262, 580), (2520, 740), (2920, 570), (3240, 690), (150, 690)];

    readonly Sprite light = Sprite.Get("map#light_gold");
    readonly Sprite wisp = Sprite.Get("map#wisp");

    /// <summary>The brightness of a flame at this time, from .5 to 1.1. Flames with different numbers flicker differently.</summary>
    public static float Flicker(double time, int flame)
    {
        // Reduced before the cast, because a float gets coarse as it grows: near 100,000 seconds
        // its steps are almost .008.
        var t = (float)(time % 1000);
        return .8f + .12f * MathF.Sin(t * 7.3f + flame * 5) + .08f * MathF.Sin(t * 17.1f + flame * 3) + .1f * MathF.Sin(t * 1.7f + flame);
    }

    protected override void OnDraw(DrawContext context, float from, float to)
    {
        var canvas = context.Canvas;
        for (var i = 0; i < lamps.Length; i++)
            Draw(light, lamps[i].X, lamps[i].Y, .9f, Flicker(context.Time, i));
        for (var i = 0; i < wisps.Length; i++)
        {
            var time = (float)context.Time;
            // Strays up to 46 + 14 = 60 units to either side; the index shifts the phases, so that
            // the wisps don't move together.
            var x = wisps[i].X + 46 * MathF.Sin(time * .31f + i * 2) + 14 * MathF.Sin(time * .9f + i);
            var y = wisps[i].Y + 22 * MathF.Sin(time * .43f + i * 3);
            Draw(wisp, x, y, 1, .72f + .28f * MathF.Sin(time * 2.1f + i));
        }

        void Draw(Sprite sprite, float x, float y, float scale, float alpha)
        {
            // Tests the sprite's origin only, so the margin keeps a light whose origin is just
            // outside but whose glow reaches in.
            if (x < from - 100 || x > to + 100)
                return;
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            sprite.Draw(canvas, alpha * context.Alpha);
            canvas.Restore();
        }
    }
}
