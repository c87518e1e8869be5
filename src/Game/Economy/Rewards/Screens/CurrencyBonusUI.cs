/*
 * Draws an icon beside a formatted amount. Setup copies both values from the view model, which
 * derives them from the RewardCurrencyConfig at each read.
 */
namespace Brindlefog;

/// <summary>A reward in a single currency: its icon and the amount.</summary>
public sealed class CurrencyBonusUI : View<CurrencyBonusUI.VM>
{
    readonly Icon iconImage;
    readonly DynamicFont amountText;

    public CurrencyBonusUI() => Children =
    [
        new Row(10) { Children = [iconImage = new Icon("", 64), amountText = new DynamicFont(FontStyle.Digits) { FontSize = 38.4f }] },
    ];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Read once per Setup, so a later change of the config shows only after another Setup.
        iconImage.IconName = Icon.NameOf(viewModel.Currency);
        amountText.Text = viewModel.Amount;
    }

    protected override bool StretchesByDefault => false;

    public sealed class VM(RewardCurrencyConfig bonusItem) : ViewModel
    {
        public string Amount => Stringonicer.MakePreciseNumberString(bonusItem.TotalAmount);

        public Currency Currency => bonusItem.Currency;
    }
}
