/*
 * Asks the player whether to pay with diamonds and reports the answer through one of two
 * callbacks. Convert and Close share CloseAndRun and its flag, so at most one callback runs, and
 * only once. Construction throws if the price has no currency to picture, which
 * FindConvertedCurrency can tell beforehand.
 */
namespace Brindlefog;

public sealed partial class CurrencyConversionPopupUI
{
    /// <summary>Offers to pay the missing part of a price with diamonds.</summary>
    [VMView<CurrencyConversionPopupUI>(IsOverlay = true)]
    public sealed class VM(
        long extraDiamondsNeeded, CurrencyData price, IViews views, Action onConvertAction, Action onCloseAction) : ViewModel
    {
        bool isAnswered;

        /// <summary>The first currency of the price that has a picture here.</summary>
        public Currency ConvertedCurrency { get; } = FindConvertedCurrency(price)
            ?? throw new ArgumentException("convertedCurrency Data not available", nameof(price));

        public ShopDude.VM ShopDude { get; } = new(Brindlefog.ShopDude.VM.ConversionLines);

        public string TitleText => Localizer.L(LC.SHOP_POPUP_PAY_DIAMONDS_TITLE);

        public string DescriptionText => Localizer.L(LC.SHOP_POPUP_PAY_DIAMONDS_DESCRIPTION);

        public string ButtonText => Stringonicer.MakeFancyCurrencyString(new(Currency.Diamond, extraDiamondsNeeded));

        /// <summary>The player has too few diamonds. If he accepts, the shop opens.</summary>
        public bool IsTooExpensive { get; init; }

        public static Currency? FindConvertedCurrency(CurrencyData price)
        {
            // The order decides: 100 gold and 5 souls give gold. A price in diamonds alone gives
            // null.
            Currency[] shown =
            [
                Currency.Gold, Currency.Soul, Currency.Portal, Currency.Spin, Currency.Ticket, Currency.Trophy,
                Currency.GuildBossTicket,
            ];
            // Without the cast, FirstOrDefault would return the enum's zero value instead of null
            // when nothing matches.
            return shown.Where(currency => price.GetAmount(currency) > 0).Select(currency => (Currency?)currency).FirstOrDefault();
        }

        public void Convert() => CloseAndRun(onConvertAction);

        public override void Close() => CloseAndRun(onCloseAction);

        void CloseAndRun(Action action)
        {
            if (isAnswered)
                return;
            // Set before navigating, so that a nested call to Close would return at once.
            isAnswered = true;
            views.NavigateBack(this);
            action();
        }
    }
}
