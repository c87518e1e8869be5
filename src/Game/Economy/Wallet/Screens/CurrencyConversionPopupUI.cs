namespace Brindlefog;

public sealed partial class CurrencyConversionPopupUI : View<CurrencyConversionPopupUI.VM>
{
    readonly Icon currency;
    readonly DynamicFont description;
    readonly PillowButton convert;

    public CurrencyConversionPopupUI()
    {
        var frame = new PopupFrame(
            LC.SHOP_POPUP_PAY_DIAMONDS_TITLE,
            new Column(Measures.Gap)
            {
                (currency = new Icon("", 112)),
                (description = new DynamicFont(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(640, float.PositiveInfinity) }),
                (convert = new PillowButton(PillowColor.Green, clicked: () => ViewModel.Convert()) { TextSize = 48 }),
            },
            close: () => ViewModel.Close())
        { Place = Anchors.Center, MinSize = new(840, 0) };
        frame.Add(new PopupViewTransition());
        Children = [new Darkness(), frame];
        Order = PopupUI.VM.UsualOrder;

        Follow(nameof(VM.ConvertedCurrency), vm => currency.IconName = Icon.NameOf(vm.ConvertedCurrency));
        Follow(nameof(VM.DescriptionText), vm => description.SetLocalizedText(vm.DescriptionText));
        Follow(nameof(VM.ButtonText), vm => convert.Text = vm.ButtonText);
    }
}
