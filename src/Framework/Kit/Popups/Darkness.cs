namespace Brindlefog.Framework;

/// <summary>
/// The dark between a popup and the screen below it, which comes and goes with the popup. Nothing below can be pressed; a click
/// on the dark can close the popup.
/// </summary>
public class Darkness : WholeWindow
{
    /// <param name="clicked">What a click on the dark does.</param>
    /// <param name="delay">Seconds until it falls.</param>
    public Darkness(Action? clicked = null, double delay = 0)
    {
        Add(new AlphaViewTransition { EnterDelay = delay });
        BlocksPointer = true;
        if (clicked is not null)
            Pointer.Click = _ => clicked();
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.Faded(.78f * context.Alpha)));
}
