namespace Brindlefog;

public sealed partial class NegativeDiamondsDialog
{
    /// <summary>
    /// Blocks the game while the player owes diamonds, for instance after a refunded purchase. Closes by itself when the debt
    /// is paid.
    /// </summary>
    [VMView<NegativeDiamondsDialog>]
    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly Action<string> openAddress;

        /// <param name="openAddress">Opens a web page outside the game.</param>
        public VM(Currencies currencies, Action<string> openAddress)
        {
            (this.currencies, this.openAddress) = (currencies, openAddress);
            observe(currencies, its => DiamondText =
                Stringonicer.MakeFancyCurrencyString(Currency.Diamond, (int)Math.Clamp(its.Diamonds, int.MinValue, int.MaxValue)));
            observe(currencies, its => HasShop = its.HasShop);
        }

        public string DiamondText { get; private set => setProperty(ref field, value); } = "";

        public bool HasShop { get; private set => setProperty(ref field, value); }

        public void VisitShop() => currencies.VisitShopToPayDebts();

        public void VisitSupoprt() => openAddress(Localizer.L(LC.POPUP_SETTINGS_SUPPORT_LINK));
    }
}
