/*
 * Offers up to three ways to extend one boost: with a free advertisement, with an advertisement
 * and diamonds, or with diamonds alone. The free way extends the boost directly as the reward,
 * while the other two go through Pay, which first removes the diamonds. Observers of the boost and
 * of the ads copy their state into properties, from which the view decides what to show.
 */
namespace Brindlefog;

public sealed partial class AdsBonusItemUI
{
    public sealed class VM : ViewModel
    {
        readonly Ads ads;
        readonly AdBonus boost;
        readonly Currencies currencies;

        public VM(Ads ads, AdBonus boost, Currencies currencies, IViews views)
        {
            (this.ads, this.boost, this.currencies) = (ads, boost, currencies);
            // Of the three ways, this one alone passes withFreeAd: true, so it is the one that
            // counts as use of the free advertisement.
            WatchAdButtonVM = own(new WatchAdButton.VM(
                ads, currencies, views, Localizer.L(LC.ADS_BUTTON_WATCH), Localizer.L(LC.ADS_BUTTON_CLAIM), onReward: () => boost.Extend(withFreeAd: true)));
            var price = FormatPrice(ads.DiamondCostWithAd);
            // The balance is checked in canWatchAd, but the diamonds are removed in onReward, so a
            // player who gets no reward doesn't pay.
            WatchAdWithDiamondsButtonVM = own(new WatchAdButton.VM(
                ads, currencies, views, $"{price} + <sprite name=\"play-video\">", price, onReward: () => Pay(ads.DiamondCostWithAd), canWatchAd: CanPayWithAd)
            {
                HasPrice = true,
            });
            observe(boost, its => TimerText = its.IsActive ? Stringonicer.FormatTimerUnit(its.RemainingDuration) : Localizer.L(LC.ADS_EXTEND));
            observe(boost, its => IsBoostActive = its.IsActive);
            observe(boost, its => CanUseFreeAdToExtend = its.CanUseFreeAdToExtend);
            observe(ads, its => HasToWatch = !its.IsAdsFreeActive);
        }

        public WatchAdButton.VM WatchAdButtonVM { get; }

        /// <summary>Takes the place of <see cref="WatchAdButtonVM"/> until the next free advertisement.</summary>
        public WatchAdButton.VM WatchAdWithDiamondsButtonVM { get; }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        public bool IsBoostActive { get; private set => setProperty(ref field, value); }

        public bool CanUseFreeAdToExtend { get; private set => setProperty(ref field, value); }

        /// <summary>False during ad-free time, when there is no need to pay for not watching.</summary>
        public bool HasToWatch { get; private set => setProperty(ref field, value); }

        public string IconName => boost.IconName;

        /// <summary>A localization key.</summary>
        public string TitleText => boost.Title;

        public string DescriptionText => Localizer.LocalizeFormatted(boost.LongDescription, boost.BonusFactor);

        public string ExtendTimeText => "+" + Stringonicer.FormatTime(ads.LongExtendDuration);

        public string DiamondText => FormatPrice(ads.DiamondCost);

        /// <summary>Extends the boost without an advertisement.</summary>
        public void UseDiamonds() => Pay(ads.DiamondCost);

        static string FormatPrice(long diamonds) => Stringonicer.MakeFancyCurrencySingleLineString(new(Currency.Diamond, diamonds));

        /// <summary>
        /// The result of the payment arrives in a callback, and the boost is extended there, so a
        /// failed payment leaves it as it was. An advertisement that costs diamonds passes false
        /// too, because it isn't the free one.
        /// </summary>
        void Pay(long diamonds) => currencies.Remove(Currency.Diamond, diamonds, isPaid =>
        {
            if (isPaid)
                boost.Extend(withFreeAd: false);
        });

        /// <summary>
        /// This is more than a check: with too few diamonds it opens the diamond shop before it
        /// returns false. Call it in answer to a click, not to find out the state of a button.
        /// </summary>
        bool CanPayWithAd()
        {
            if (currencies.Has(Currency.Diamond, ads.DiamondCostWithAd))
                return true;
            currencies.VisitDiamondShop();
            return false;
        }
    }
}
