/*
 * Builds the popup once, and passes a press of its button to the view model's Close, which checks
 * the connection and navigates back only on success. IsClosing comes back the other way and
 * disables the button during that check.
 */
namespace Brindlefog;

/// <summary>Tells the player that the server can't be reached.</summary>
public sealed partial class ConnectionPopupUI : Popup<ConnectionPopupUI.VM>
{
    readonly TextButton tryAgain;

    public ConnectionPopupUI() : base(LC.CONNECTION_TITLE)
    {
        // Without an action here, the button below is what leads to Close in this view.
        Frame.CloseClicked = null;
        Content = new Row(30)
        {
            Padding = new(30, 0, 10, 0),
            Children =
            [
                new FigureNode(Figures.Find("nibknuckle", step: 0)) { Size = new(260, 300) },
                new Column(40)
                {
                    Children =
                    [
                        new DynamicFont(FontStyle.Description, LC.CONNECTION_TEXT)
                        {
                            MaxSize = new(560, float.PositiveInfinity), Horizontal = HorizontalAlignment.Center,
                        },
                        (tryAgain = new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_TRY_AGAIN, () => ViewModel.Close()) { MinSize = new(320, 0) }),
                    ],
                },
            ],
        };
        Observe(vm => tryAgain.IsEnabled = !vm.IsClosing);
    }
}
