/*
 * Shows the popup that offers diamonds for missing gold, forced into its too-expensive state, with
 * callbacks that do nothing.
 */
namespace Gallery;

/// <summary>The player lacks gold.</summary>
sealed class PayWithDiamonds() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var popup = new CurrencyConversionPopupUI.VM(351, new(Currency.Gold, 1001), shell.Views, () => { }, () => { }) { IsTooExpensive = true };
        return shell.Show(shell.Home(), popup);
    }
}
