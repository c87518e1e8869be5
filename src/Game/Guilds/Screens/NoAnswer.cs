/*
 * Builds a note with a title, an explanation and a button that runs the caller's tryAgain; it
 * keeps no state and does not remove itself, so replacing it is up to the caller.
 */
namespace Brindlefog;

/// <summary>A note in place of what the server should have told.</summary>
sealed class NoAnswer : Board
{
    /// <param name="tryAgain">The player is tired of waiting.</param>
    public NoAnswer(Action tryAgain) : base("guild/note", new(40), new(44, 50, 44, 44))
    {
        Add(new Column(22)
        {
            Children =
            [
                new DynamicFont(FontStyle.Title2, LC.CONNECTION_POPUP_TITLE) { Color = Palette.Ink, HasOutline = false },
                new DynamicFont(FontStyle.Description, LC.CONNECTION_POPUP_DESCRIPTION)
                {
                    Color = Palette.PanelBottom, MaxSize = new(520, float.PositiveInfinity), Horizontal = HorizontalAlignment.Center,
                },
                new PillowButton(PillowColor.Green, LC.POPUP_BUTTON_TRY_AGAIN, tryAgain) { MinSize = new(300, 0) },
            ],
        });
        // The pivot puts the middle of the pin on the top edge, and -6 moves it slightly down.
        Add(new Image("guild/pin") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -6) });
    }
}
