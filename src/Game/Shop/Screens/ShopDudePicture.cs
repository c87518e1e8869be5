/*
 * Paints the shopkeeper in layers, from back to front: the still part, the swinging tag, the eyes,
 * the moustache and the front. All movement is computed from the context's time, so there is no
 * animation state, and Look merely selects the set of drawings.
 */
namespace Brindlefog;

/// <summary>The shopkeeper. His eyes, his moustache and the price tag move.</summary>
public sealed class ShopDudePicture : Node
{
    /// <summary>Seconds.</summary>
    const float BreathPeriod = 3, BlinkDuration = .16f, BlinkPeriod = 4.7f;

    /// <summary>Pivots of the moving parts, in the drawing.</summary>
    static readonly SKPoint thread = new(632, 182), eyes = new(352, 262), moustache = new(356, 300);

    /// <summary>
    /// Filled for all moods at once when the type is initialised, so a new mood needs its five
    /// drawings under the names that NameOf builds.
    /// </summary>
    static readonly Dictionary<Mood, (Picture Still, Sprite Tag, Sprite Eyes, Sprite Moustache, Picture Front)> looks =
        Enum.GetValues<Mood>().ToDictionary(mood => mood, mood => (
            GetPicture(mood, "still"),
            Sprite.Get(NameOf(mood, "price_tag")), Sprite.Get(NameOf(mood, "eyes")), Sprite.Get(NameOf(mood, "moustache")),
            GetPicture(mood, "front")));

    public ShopDudePicture()
    {
        Size = new(740, 720);
        IgnoresPointer = true;
    }

    public enum Mood
    {
        Welcome,
        Whisper,
        Comfort,
        Sold,
    }

    public Mood Look { get; set => SetAndRedraw(ref field, value); }

    /// <summary>
    /// The passing of time changes no property that would cause a redraw, so each update asks for
    /// one.
    /// </summary>
    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        // Starts again every hour, because a float isn't precise enough for a longer time.
        var time = (float)(context.Time % 3600);
        var look = looks[Look];
        look.Still.Paint(canvas, look.Still.Bounds, context.Alpha);

        // Save and Restore keep the tag's swing of 5 degrees to either side away from the parts
        // drawn later.
        canvas.Save();
        canvas.RotateDegrees(5 * MathF.Sin(time * 1.9f), thread.X, thread.Y);
        look.Tag.Draw(canvas, context.Alpha);
        canvas.Restore();

        // At 9.5 seconds the remainder is .1, less than .16, so the eyes are squashed to a tenth
        // of their height.
        canvas.Save();
        // After a sale his eyes are closed anyway.
        if (Look != Mood.Sold && time % BlinkPeriod < BlinkDuration)
            canvas.Scale(1, .1f, eyes.X, eyes.Y);
        look.Eyes.Draw(canvas, context.Alpha);
        canvas.Restore();

        canvas.Save();
        // The factor runs between 1 and 1.04, so the moustache is never smaller than drawn.
        canvas.Scale(1, 1.02f + .02f * MathF.Sin(time * MathF.Tau / BreathPeriod), moustache.X, moustache.Y);
        look.Moustache.Draw(canvas, context.Alpha);
        canvas.Restore();
        look.Front.Paint(canvas, look.Front.Bounds, context.Alpha);
    }

    static Picture GetPicture(Mood mood, string name) => Pictures.Get(NameOf(mood, name));

    static string NameOf(Mood mood, string part) => $"shop/keeper-{Icon.NameOf(mood)}#{part}";
}
