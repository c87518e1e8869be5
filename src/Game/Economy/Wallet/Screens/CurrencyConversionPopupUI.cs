/*
 * Shows the currency's icon, the description and a button with the diamond price, beside the
 * ShopDude. The constructor builds these nodes and registers observers that copy values from the
 * view model into them. Setup supplies that view model, and a click on the button goes to its
 * Convert method.
 */
namespace Brindlefog;

public sealed partial class CurrencyConversionPopupUI : Popup<CurrencyConversionPopupUI.VM>
{
    readonly Icon currency;
    readonly DynamicFont description;
    readonly TextButton convert;
    readonly ShopDude shopDude = new(430) { PinnedTo = Anchors.BottomLeft, Position = new(-290, -30) };

    public CurrencyConversionPopupUI() : base(LC.SHOP_POPUP_PAY_DIAMONDS_TITLE)
    {
        // The click handler reads ViewModel only when it runs, because Setup supplies it after
        // construction.
        Content = new Column(Metrics.Gap)
        {
            MinSize = new(760, 0),
            Children =
            [
                (currency = new Icon("", 112)),
                (description = new DynamicFont(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(640, float.PositiveInfinity) }),
                (convert = new TextButton(ButtonColor.Green, clicked: () => ViewModel.Convert()) { HasPriceBeside = true, PriceSize = 48, MinSize = new(320, 0) }),
            ],
        };
        shopDude.PlaceBubble(10, 20, 380);
        Frame.Position = new(70, 0);
        Frame.HasLantern = false;
        Frame.Add(shopDude);
        Observe(vm => currency.IconName = Icon.NameOf(vm.ConvertedCurrency));
        Observe(vm => description.Text = vm.DescriptionText);
        Observe(vm => convert.Price = vm.ButtonText);
        Observe(vm => convert.IsTooExpensive = vm.IsTooExpensive);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The ShopDude has a view model of its own, nested in the popup's.
        shopDude.Setup(viewModel.ShopDude);
    }
}
