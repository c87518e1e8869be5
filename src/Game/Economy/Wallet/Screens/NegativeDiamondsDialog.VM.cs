namespace Brindlefog;

public sealed partial class NegativeDiamondsDialog
{
    /// <summary>
    /// Stands before everything while the player owes diamonds, after a purchase was taken back for instance. It closes by
    /// itself when the debt is paid.
    /// </summary>
    [VMView<NegativeDiamondsDialog>]
    public sealed class VM(Currencies currencies, Action<string> openAddress) : ViewModel
    {
        public string DiamondText => Stringonicer.MakeFancyCurrencyString(
            Currency.Diamond, (int)Math.Clamp(currencies.Diamonds, int.MinValue, int.MaxValue));

        public void VisitSupoprt() => openAddress(Localizer.L(LC.POPUP_SETTINGS_SUPPORT_LINK));
    }
}
