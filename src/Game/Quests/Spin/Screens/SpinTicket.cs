/*
 * Draws a ticket worth one spin, on which a button passed in by the owner and a clock with the
 * remaining time take turns; the owner calls Show whenever either value changes.
 */
namespace Brindlefog;

/// <summary>One way to get a spin: its button, or the time until it is available.</summary>
public sealed class SpinTicket : Node
{
    readonly Node button;
    readonly Row time;
    readonly DynamicFont timeText;

    /// <param name="button">Shown while the spin is available.</param>
    public SpinTicket(Node button)
    {
        this.button = button;
        Size = new(292, 168);
        Children =
        [
            new Image("spin/ticket") { PinnedTo = Anchors.Fill, IgnoresPointer = true },
            new Row(10)
            {
                PinnedTo = Anchors.Center, Position = new(0, 46),
                Children = [new DynamicFont(FontStyle.Value) { FontSize = 38, Color = Palette.Ink, Text = "+1" }, new Icon(Currency.Spin, 56)],
            },
            (time = new Row(8)
            {
                PinnedTo = Anchors.Center, Position = new(0, -24),
                Children = [new Icon("clock", 54), (timeText = new DynamicFont(FontStyle.Value) { FontSize = 36, Color = Palette.Ink })],
            }),
            button,
        ];
        // The ticket decides where the button goes and overwrites its anchor and position, putting
        // it almost where the clock row is, since only one of them is visible.
        button.PinnedTo = Anchors.Center;
        button.Position = new(0, -30);
    }

    /// <summary>
    /// The text is also set while the clock is hidden, so it is already current when the clock
    /// appears.
    /// </summary>
    public void Show(bool isAvailable, string remaining)
    {
        (button.Active, time.Active) = (isAvailable, !isAvailable);
        timeText.Text = remaining;
    }
}
