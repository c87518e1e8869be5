/*
 * Puts a title, an explanation and a retry button on a pinned note. It only passes the click on to
 * tryAgain, so loading again and removing the note are up to the code that created it.
 */
namespace Brindlefog;

/// <summary>Shown in place of data that the server hasn't sent.</summary>
sealed class LoadFailedNotice : NineSlicePanel
{
    public LoadFailedNotice(Action tryAgain) : base("guild/note", new(40), new(44, 50, 44, 44))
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
                new TextButton(ButtonColor.Green, LC.POPUP_BUTTON_TRY_AGAIN, tryAgain) { MinSize = new(300, 0) },
            ],
        });
        // The pivot centres the pin on the upper edge, so about half of it sticks out above the
        // panel.
        Add(new Image("guild/pin") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -6) });
    }
}
