namespace Engine;

/// <summary>Common easing curves: "in" speeds up, "out" slows down.</summary>
public static class Ease
{
    public static readonly Easing Linear = static t => t;

    public static readonly Easing InSine = static t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly Easing OutSine = Out(InSine);
    public static readonly Easing InOutSine = InOut(InSine);

    public static readonly Easing InQuad = static t => t * t;
    public static readonly Easing OutQuad = Out(InQuad);
    public static readonly Easing InOutQuad = InOut(InQuad);

    public static readonly Easing InCubic = static t => t * t * t;
    public static readonly Easing OutCubic = Out(InCubic);
    public static readonly Easing InOutCubic = InOut(InCubic);

    public static readonly Easing InQuint = static t => t * t * t * t * t;
    public static readonly Easing OutQuint = Out(InQuint);
    public static readonly Easing InOutQuint = InOut(InQuint);

    public static readonly Easing InExpo = static t => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10);
    public static readonly Easing OutExpo = Out(InExpo);
    public static readonly Easing InOutExpo = InOut(InExpo);

    /// <summary>Moves back a little first.</summary>
    public static readonly Easing InBack = static t => t * t * (2.7f * t - 1.7f);
    public static readonly Easing OutBack = Out(InBack);
    public static readonly Easing InOutBack = InOut(InBack);

    public static readonly Easing OutElastic = static t =>
        t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : 1 + MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - .75f) * MathF.Tau / 3);
    public static readonly Easing InElastic = Out(OutElastic);
    public static readonly Easing InOutElastic = InOut(InElastic);

    /// <summary>Bounces three times, each time to a quarter of the height.</summary>
    public static readonly Easing OutBounce = static t =>
    {
        const float Fall = 1 / 2.75f;
        var middle = t switch { < Fall => 0, < 2 * Fall => 1.5f * Fall, < 2.5f * Fall => 2.25f * Fall, _ => 2.625f * Fall };
        var height = t switch { < Fall => 1, < 2 * Fall => .25f, < 2.5f * Fall => .0625f, _ => .015625f };
        var offset = (t - middle) / Fall;
        return 1 - height + offset * offset;
    };
    public static readonly Easing InBounce = Out(OutBounce);
    public static readonly Easing InOutBounce = InOut(InBounce);

    /// <summary>Much like <see cref="InOutSine"/>, but as a method it is also fast enough for every joint or pixel.</summary>
    public static float SmoothStep(float t) => t * t * (3 - 2 * t);

    /// <summary>The easing of animations that don't name one.</summary>
    public static Easing Default => OutQuad;

    /// <summary>Turns an "in" curve into its "out" curve, or the reverse.</summary>
    public static Easing Out(Easing curve) => t => 1 - curve(1 - t);

    /// <summary>Joins the "in" curve and its "out" curve.</summary>
    public static Easing InOut(Easing curve) => t => t < .5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;
}
