namespace Brindlefog.Framework;

/// <summary>Darkens the screen behind a popup and blocks its input. It fades in and out with the popup.</summary>
public class ModalOverlay : FullWindowNode
{
    readonly AlphaViewTransition fading;

    /// <param name="clicked">Called on a click beside the popup.</param>
    /// <param name="delay">Seconds before it fades in.</param>
    public ModalOverlay(Action? clicked = null, double delay = 0)
    {
        Add(fading = new AlphaViewTransition { EnterDelay = delay, IsSingleShape = true });
        BlocksPointer = true;
        if (clicked is not null)
            Pointer.Click = _ => clicked();
    }

    /// <summary>Seconds before it fades out.</summary>
    public double ExitDelay { set => fading.ExitDelay = value; }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.MultiplyAlpha(.78f * context.Alpha)));
}
