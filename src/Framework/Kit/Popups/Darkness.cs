namespace Brindlefog.Framework;

/// <summary>
/// The dark between a popup and the screen below it, which comes and goes with the popup. Nothing below can be pressed.
/// </summary>
public class Darkness : WholeWindow
{
    readonly AlphaViewTransition fading;

    /// <param name="delay">Seconds until it falls.</param>
    public Darkness(double delay = 0)
    {
        Add(fading = new AlphaViewTransition { EnterDelay = delay });
        BlocksPointer = true;
    }

    /// <summary>Seconds until it lifts after its view was left.</summary>
    public double ExitDelay { set => fading.ExitDelay = value; }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.Faded(.78f * context.Alpha)));
}
