namespace Brindlefog;

public sealed partial class NegativeDiamondsDialog : Popup<NegativeDiamondsDialog.VM>
{
    readonly DynamicFont diamonds;
    readonly PillowButton shop;

    public NegativeDiamondsDialog() : base(LC.POPUP_NEGATIVE_DIAMONDS_TITLE)
    {
        Layer = Layers.Debt;
        KeepsBackKey = true;
        Frame.Closed = null;
        Content = new Column(Measures.Gap)
        {
            Children =
            [
                (diamonds = new DynamicFont(FontStyle.Title1)),
                new DynamicFont(FontStyle.Description, LC.POPUP_NEGATIVE_DIAMONDS_DESCRIPTION)
                {
                    Horizontal = HorizontalAlignment.Center,
                    MaxSize = new(640, float.PositiveInfinity),
                },
                new Row(Measures.Gap)
                {
                    Children =
                    [
                        new PillowButton(PillowColor.Grey, LC.POPUP_NEGATIVE_DIAMONDS_SUPPORT, () => ViewModel.VisitSupoprt()) { Active = LocalizedLink.LeadsAnywhere(LC.POPUP_SETTINGS_SUPPORT_LINK) },
                        (shop = new PillowButton(PillowColor.Blue, LC.POPUP_NEGATIVE_DIAMONDS_SHOP, () => ViewModel.VisitShop())),
                    ],
                },
            ],
        };
        Follow(vm => diamonds.Text = vm.DiamondText);
        Follow(vm => shop.Active = vm.HasShop);
    }
}
