using System.Globalization;

namespace Brindlefog;

public sealed partial class WatchAdButton
{
    /// <summary>
    /// Gives something for an advertisement, from the first question to the reward. During ad-free time it needs no advertisement.
    /// <code>
    /// WatchAd = WatchAdButton.VM.WithoutFallback(
    ///     ads, currencies, views, Localizer.L(LC.ADS_BUTTON_WATCH), Localizer.L(LC.ADS_BUTTON_CLAIM), onReward: Spin);
    /// </code>
    /// The view model of the screen has to dispose it.
    /// </summary>
    public sealed class VM : ViewModel
    {
        readonly Ads ads;
        readonly Currencies currencies;
        readonly IViews views;
        readonly string label, adsFreeLabel;
        readonly int fallbackDiamondCost;
        readonly string fallbackLabelSuffix;
        readonly Action? onReward, onError;
        readonly Func<bool> canWatchAd;
        readonly Func<int> countWatchedAds;
        bool isOpening;

        /// <param name="label">Already localized.</param>
        /// <param name="adsFreeLabel">Replaces <paramref name="label"/> during ad-free time.</param>
        /// <param name="fallbackDiamondCost">The price in <see cref="Mode.Purchase"/>.</param>
        /// <param name="fallbackLabelSuffix">Text after the price in diamonds.</param>
        /// <param name="onReward">Called after the advertisement was watched to its end and closed, or at once if none is needed.</param>
        /// <param name="onError">Called when no advertisement could be shown, after the player has closed the message about it.</param>
        /// <param name="canWatchAd">Called before the advertisement. If it returns false, it has told the player why.</param>
        /// <param name="countWatchedAds">How many watched advertisements it counts as.</param>
        public VM(
            Ads ads, Currencies currencies, IViews views, string label, string adsFreeLabel, int fallbackDiamondCost = 0, string fallbackLabelSuffix = "",
            Action? onReward = null, Action? onError = null, Func<bool>? canWatchAd = null, Func<int>? countWatchedAds = null)
        {
            (this.ads, this.currencies, this.views, this.label, this.adsFreeLabel) = (ads, currencies, views, label, adsFreeLabel);
            (this.fallbackDiamondCost, this.fallbackLabelSuffix, this.onReward, this.onError) = (fallbackDiamondCost, fallbackLabelSuffix, onReward, onError);
            this.canWatchAd = canWatchAd ?? (() => true);
            this.countWatchedAds = countWatchedAds ?? (() => 1);
            observe(ads, its => CurrentMode = its.IsAdsFreeActive ? Mode.AdFree : its.IsAdAvailable ? Mode.AdActive : Mode.AdInactive);
        }

        public enum Mode
        {
            /// <summary>A press shows an advertisement.</summary>
            AdActive = 0,

            /// <summary>No advertisement is loaded at the moment.</summary>
            AdInactive = 1,

            /// <summary>The reward needs no advertisement.</summary>
            AdFree = 2,

            /// <summary>The reward costs diamonds instead.</summary>
            Purchase = 3,

            NotPurchasable = 4,

            /// <summary>The button is hidden.</summary>
            Disabled = 5,
        }

        /// <summary>Whether it costs something besides the watching. The label says what.</summary>
        public bool HasPrice { get; init; }

        /// <summary>Changes with the ads. The modes from <see cref="Mode.Purchase"/> on aren't in use yet.</summary>
        public Mode CurrentMode
        {
            get;
            set
            {
                if (setProperty(ref field, value))
                    onPropertyChanged(nameof(Label));
            }
        }

        public string Label => CurrentMode switch
        {
            Mode.Purchase or Mode.NotPurchasable when string.IsNullOrWhiteSpace(fallbackLabelSuffix) => Price + "<sprite name=\"diamond\">",
            Mode.Purchase or Mode.NotPurchasable => $"{Price} <size=70%><sprite name=\"diamond\"></size> {fallbackLabelSuffix}",
            Mode.AdFree => adsFreeLabel,
            _ => label,
        };

        string Price => fallbackDiamondCost.ToString(CultureInfo.InvariantCulture);

        /// <summary>Without the possibility to pay diamonds instead.</summary>
        public static VM WithoutFallback(
            Ads ads, Currencies currencies, IViews views, string label, string adsFreeLabel,
            Action? onReward = null, Action? onError = null, Func<bool>? canWatchAd = null) =>
            new(ads, currencies, views, label, adsFreeLabel, onReward: onReward, onError: onError, canWatchAd: canWatchAd);

        /// <summary>For a button that only has an icon.</summary>
        public static VM WithoutLabel(
            Ads ads, Currencies currencies, IViews views, int fallbackDiamondCost,
            Action? onReward = null, Action? onError = null, Func<bool>? canWatchAd = null) =>
            new(ads, currencies, views, label: "", adsFreeLabel: "", fallbackDiamondCost, onReward: onReward, onError: onError, canWatchAd: canWatchAd);

        /// <summary>For rerolling a reward.</summary>
        public static VM ForRewards(
            Ads ads, Currencies currencies, IViews views, string label, string adsFreeLabel, int fallbackDiamondCost,
            Action? onReward = null, Func<int>? countWatchedAds = null, Action? onError = null, Func<bool>? canWatchAd = null) =>
            new(ads, currencies, views, label, adsFreeLabel, fallbackDiamondCost, fallbackLabelSuffix: label, onReward, onError, canWatchAd, countWatchedAds);

        /// <summary>Call when the button is pressed.</summary>
        public void WatchAd()
        {
            switch (CurrentMode)
            {
                case Mode.AdActive:
                    Show();
                    break;
                case Mode.AdInactive:
                    ShowNoAdMessage();
                    break;
                case Mode.AdFree:
                    onReward?.Invoke();
                    break;
                case Mode.Purchase:
                    currencies.Remove(Currency.Diamond, fallbackDiamondCost, isPaid => (isPaid ? onReward : onError)?.Invoke());
                    break;
                case Mode.Disabled:
                    onError?.Invoke();
                    break;
                case Mode.NotPurchasable:
                    break;
            }
        }

        void Show()
        {
            if (isOpening || !canWatchAd())
                return;
            if (!ads.IsActivated)
            {
                views.NavigateTo(new ActivateAdsUI.VM(ads, views, WatchAd));
                return;
            }
            isOpening = true;
            ads.Show(() => isOpening = false, onReward, ShowAdFailed, countWatchedAds());
        }

        void ShowAdFailed()
        {
            isOpening = false;
            ShowMessage(LC.POPUP_TITLE_AD_FAILED_TO_LOAD, LC.POPUP_BODY_AD_FAILED_TO_LOAD, "shop/telly-broken", ads.RewardOnError ? onReward : onError);
        }

        void ShowNoAdMessage() => ShowMessage(LC.POPUP_TITLE_NO_AD_AVAILIBLE, LC.POPUP_BODY_NO_AD_AVAILIBLE, "shop/telly-asleep", onError);

        void ShowMessage(string title, string body, string picture, Action? next) => views.ShowPopup(new PopupUI.VM(
            Localizer.L(title), Localizer.L(body), [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_OK), () => next?.Invoke())], closeAction: next)
        { Picture = picture });
    }
}
