namespace Brindlefog;

public sealed partial class CurrencyConversionPopupUI : Popup<CurrencyConversionPopupUI.VM>
{
    readonly Icon currency;
    readonly DynamicFont description;
    readonly PillowButton convert;

    public CurrencyConversionPopupUI() : base(LC.SHOP_POPUP_PAY_DIAMONDS_TITLE)
    {
        Content = new Column(Measures.Gap)
        {
            MinSize = new(760, 0),
            Children =
            [
                (currency = new Icon("", 112)),
                (description = new DynamicFont(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(640, float.PositiveInfinity) }),
                (convert = new PillowButton(PillowColor.Green, clicked: () => ViewModel.Convert()) { TextSize = 48 }),
            ],
        };
        Follow(vm => currency.IconName = Icon.NameOf(vm.ConvertedCurrency));
        Follow(vm => description.Text = vm.DescriptionText);
        Follow(vm => convert.Text = vm.ButtonText);
    }
}
