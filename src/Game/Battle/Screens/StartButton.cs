/*
 * Draws a pulsing gold halo behind an ordinary text button. Each update invalidates the button, so
 * the halo is repainted with a strength taken from the context's time, and the base class then
 * paints the button over it.
 */
namespace Brindlefog;

/// <summary>Starts the fight. It glows to stand out.</summary>
sealed class StartButton : TextButton
{
    const float GlowScale = 1.7f;

    static readonly SKShader glow = SKShader.CreateRadialGradient(
        default, 1, [Palette.Gold.MultiplyAlpha(.8f), Palette.Gold.MultiplyAlpha(.3f), Palette.Gold.MultiplyAlpha(0)], [.4f, .7f, 1], SKShaderTileMode.Clamp);

    public StartButton(Action clicked) : base(ButtonColor.Gold, LC.RAID_BUTTON_BATTLE, clicked)
    {
        PinnedTo = Anchors.Bottom;
        Position = new(0, 14);
        Size = new(350, Metrics.TallButtonHeight);
        TextSize = 62;
        Icon = "attack";
        IsDefault = true;
    }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Translate(Size.X / 2, Size.Y / 2);
        // The gradient has radius 1, so the scale stretches a unit circle into an ellipse. With a
        // width of 350 it reaches 175 * 1.7 = 297.5 to each side, well past the button's edge.
        canvas.Scale(Size.X / 2 * GlowScale, Size.Y / 2 * GlowScale * 1.2f);
        // The sine moves the opacity between .6 and 1 of the button's own alpha, so the halo fades
        // together with the button.
        canvas.DrawCircle(0, 0, 1, Paints.Shaded(glow, context.Alpha * (.8f + .2f * (float)Math.Sin(context.Time * 2.4))));
        canvas.Restore();
        base.OnDraw(context);
    }
}
