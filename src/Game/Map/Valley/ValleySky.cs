/*
 * Paints the backdrop in two steps: first the gradients and the dark ground, fixed to the window,
 * then the moon and stars, which scroll at a small fraction of the ground's speed. It does its own
 * translation instead of deriving from ParallaxLayer, and its parent must be a Valley.
 */
namespace Brindlefog;

/// <summary>The sky behind the valley, with the moon and twinkling stars.</summary>
sealed class ValleySky : Node
{
    const float Parallax = .05f;

    static readonly SKColor starlight = new(0xffcfc3f2);

    /// <summary>The colours from top to bottom, with gradients between them.</summary>
    static readonly (float Y, SKColor Color)[] sky =
        [(0, new(0xff191129)), (140, new(0xff20163a)), (324, new(0xff3b2a6c)), (475, new(0xff7558b4)), (520, new(0xff7558b4))];

    static readonly (float X, float Y, float Size)[] stars =
    [
        (392, 196, 4), (1372, 176, 4), (1452, 236, 3), (1650, 170, 4), (1712, 252, 3), (1850, 190, 4), (2210, 176, 3), (2310, 222, 4), (130, 150, 3),
        (640, 166, 3), (1180, 150, 3), (2440, 160, 3),
    ];

    readonly Picture moon = Pictures.Get("map#moon");

    public ValleySky() => IgnoresPointer = true;

    protected override void OnDraw(DrawContext context)
    {
        var valley = (Valley)Parent!;
        var canvas = context.Canvas;
        var window = Stage!.WindowArea;
        canvas.Save();
        // Cancels the scrolling, so that X 0 is the canvas's left edge and Y 0 the top of the
        // valley.
        canvas.Translate(valley.ScrollOffset, Position.Y - Valley.TotalHeight);

        // A window higher than the canvas shows more sky above and more dark ground below.
        canvas.DrawRect(new SKRect(window.Min.X, Valley.TotalHeight - window.Max.Y, window.Max.X, 1), Paints.Fill(sky[0].Color));
        canvas.DrawRect(new SKRect(window.Min.X, Valley.TotalHeight - 20, window.Max.X, Valley.TotalHeight - window.Min.Y), Paints.Fill(Palette.Ink));
        // Starts at 1 because each band runs from the previous colour to its own. It reaches one
        // unit into the next band, so that no seam shows.
        for (var i = 1; i < sky.Length; i++)
            canvas.DrawRect(
                new SKRect(window.Min.X, sky[i - 1].Y, window.Max.X, sky[i].Y + 1),
                Paints.VerticalGradient(sky[i - 1].Color, sky[i].Color, sky[i - 1].Y, sky[i].Y));

        // After scrolling by 1,000 units, the moon and stars have moved by 50.
        canvas.Translate(-valley.ScrollOffset * Parallax, 0);
        moon.Paint(canvas, moon.Bounds);
        for (var i = 0; i < stars.Length; i++)
        {
            // Between .3 and 1, at four speeds from 1 to 2.05 radians per second.
            var twinkle = .65f + .35f * MathF.Sin((float)context.Time * (1 + i % 4 * .35f) + i * 2);
            canvas.DrawCircle(stars[i].X, stars[i].Y, stars[i].Size, Paints.Fill(starlight.MultiplyAlpha(twinkle)));
        }
        canvas.Restore();
    }
}
