/*
 * Tells the player that their diamonds are negative and offers two ways on, support and shop,
 * whose clicks go to the view model, while observers keep the diamond text and the shop button up
 * to date.
 */
namespace Brindlefog;

public sealed partial class NegativeDiamondsDialog : Popup<NegativeDiamondsDialog.VM>
{
    readonly DynamicFont diamonds;
    readonly TextButton shop;

    public NegativeDiamondsDialog() : base(LC.POPUP_NEGATIVE_DIAMONDS_TITLE)
    {
        Layer = Layers.Debt;
        BlocksBackKey = true;
        // Goes with the blocked back key: neither the frame's close handler nor that key is left
        // as a way past the debt.
        Frame.CloseClicked = null;
        Content = new Column(Metrics.Gap)
        {
            Children =
            [
                (diamonds = new DynamicFont(FontStyle.Title1)),
                new DynamicFont(FontStyle.Description, LC.POPUP_NEGATIVE_DIAMONDS_DESCRIPTION)
                {
                    Horizontal = HorizontalAlignment.Center,
                    MaxSize = new(640, float.PositiveInfinity),
                },
                new Row(Metrics.Gap)
                {
                    Children =
                    [
                        new TextButton(ButtonColor.Grey, LC.POPUP_NEGATIVE_DIAMONDS_SUPPORT, () => ViewModel.VisitSupoprt())
                        {
                            // Evaluated once during construction, whereas the shop button's state
                            // follows the view model through Observe.
                            Active = LocalizedLink.HasAddress(LC.POPUP_SETTINGS_SUPPORT_LINK),
                        },
                        (shop = new TextButton(ButtonColor.Blue, LC.POPUP_NEGATIVE_DIAMONDS_SHOP, () => ViewModel.VisitShop())),
                    ],
                },
            ],
        };
        Observe(vm => diamonds.Text = vm.DiamondText);
        Observe(vm => shop.Active = vm.HasShop);
    }
}
