namespace Brindlefog.Framework;

/// <summary>
/// The dark between a popup and the screen below it, which comes and goes with the popup. Nothing below can be pressed; a click
/// on the dark can close the popup.
/// </summary>
public class Darkness : WholeWindow
{
    readonly AlphaViewTransition fading;

    /// <param name="clicked">What a click on the dark does.</param>
    /// <param name="delay">Seconds until it falls.</param>
    public Darkness(Action? clicked = null, double delay = 0)
    {
        Add(fading = new AlphaViewTransition { EnterDelay = delay, IsOfOneShape = true });
        BlocksPointer = true;
        if (clicked is not null)
            Pointer.Click = _ => clicked();
    }

    /// <summary>Seconds until it lifts after its view was left.</summary>
    public double ExitDelay { set => fading.ExitDelay = value; }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.Faded(.78f * context.Alpha)));
}
