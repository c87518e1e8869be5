/*
 * Switching IsOn on fades the glow in from 0 to MaxAlpha, then Pulse loops between MinAlpha and
 * MaxAlpha until switching off stops the animations and deactivates the node.
 */
namespace Brindlefog;

/// <summary>A pulsing light at the window's edges during the last seconds of a fight.</summary>
sealed class HasteGlow : Node
{
    const float MaxAlpha = .8f, MinAlpha = .5f;
    const double FadeTime = 1;

    static readonly Picture picture = Pictures.Get("fight/haste-glow");

    public HasteGlow()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        Active = false;
    }

    public bool IsOn
    {
        set
        {
            // Setting the same value again must not restart the fade from 0.
            if (Active == value)
                return;
            Active = value;
            this.StopAnimations();
            if (!value)
                return;
            Alpha = 0;
            this.FadeTo(MaxAlpha, FadeTime, Ease.Linear).Then(Pulse);
        }
    }

    protected override void OnDraw(DrawContext context) => picture.Paint(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);

    /// <summary>
    /// Dims first because the fade-in ended at MaxAlpha; each round ends there too, so the loop has
    /// no jump.
    /// </summary>
    void Pulse() =>
        new Sequence(this).Append(this.FadeTo(MinAlpha, FadeTime, Ease.Linear)).Append(this.FadeTo(MaxAlpha, FadeTime, Ease.Linear)).Loop().Start();
}
