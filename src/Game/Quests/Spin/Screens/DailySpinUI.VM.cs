/*
 * Turns clicks into payments and mirrors the model and the currencies into properties that the
 * view observes. TrySpin and TrySpinAll ask the model to pay and draw; its callback hands the
 * drawn segments to TurnWheel, which publishes them for the view. IsSpinning links the two sides:
 * it is set when a paid result arrives, blocks further spins and the way back, and is cleared when
 * the view reports the end or the screen pauses.
 */
namespace Brindlefog;

public sealed partial class DailySpinUI
{
    /// <summary>Pays for spins. The prizes belong to the player at once; their popup and the way back wait for the wheel.</summary>
    [VMView<DailySpinUI>]
    public sealed class VM : ViewModel, IUninterruptibleScreen
    {
        const int MinNumberOfSpinsForSpinAll = 5;

        readonly DailySpins model;
        readonly Currencies currencies;
        readonly IViews views;

        public VM(DailySpins dailySpins, Currencies currencies, Ads ads, IViews views)
        {
            (model, this.currencies, this.views) = (dailySpins, currencies, views);
            WatchAdButtonVM = own(WatchAdButton.VM.WithoutLabel(ads, currencies, views, model.AdFallbackDiamondCost, model.ClaimAdSpin));
            FreeAdTimeViewModel = own(new FreeAdTimeUI.VM(ads));
            observe(model, its => CanWatchAd = its.CanWatchAd);
            observe(model, its => NextAdTime = Stringonicer.FormatTimerUnit(its.RemainingTimeTillNextAd));
            observe(currencies, its => ShowSpins(its.Spins));
            observe(model, its => CanCollectFreeSpin = its.CanCollectFreeSpin);
            observe(model, its => NextSpinTime = Stringonicer.FormatTimerUnit(its.RemainingTimeTillNextFreeSpin));
        }

        /// <summary>The segment of each spin. The wheel turns whenever this changes.</summary>
        public IReadOnlyList<int> TargetSegments { get; private set => setProperty(ref field, value); } = [];

        public string Spins { get; private set => setProperty(ref field, value); } = "";

        public bool HasSpins { get; private set => setProperty(ref field, value); }

        public string NextSpinTime { get; private set => setProperty(ref field, value); } = "";

        public bool CanCollectFreeSpin { get; private set => setProperty(ref field, value); }

        public string NextAdTime { get; private set => setProperty(ref field, value); } = "";

        public bool CanWatchAd { get; private set => setProperty(ref field, value); }

        /// <summary>Gives a spin for an advertisement.</summary>
        public WatchAdButton.VM WatchAdButtonVM { get; }

        public FreeAdTimeUI.VM FreeAdTimeViewModel { get; }

        public bool CanSpinAll { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Pause has to clear this as well as OnSpinFinished, because a wheel that is hidden during
        /// its turn doesn't call back, and Close would then stay blocked.
        /// </summary>
        public bool IsSpinning { get; private set => setProperty(ref field, value); }

        public bool IsUninterruptible => IsSpinning;

        public IReadOnlyList<SpinReward> WheelItems => model.Rewards;

        public string SpinAllButtonText => Localizer.LocalizeFormatted(LC.DAILYSPINS_BUTTON_SPINALL, model.SpinAllDiamondCost);

        /// <summary>
        /// With a free spin waiting and 0 spins left, the explanation appears before the model is
        /// asked to charge anything. Otherwise the model tries to pay, and the explanation follows
        /// only if it returns no segments.
        /// </summary>
        public void TrySpin(int amount)
        {
            if (IsSpinning)
                return;
            // Don't offer to pay with diamonds while there is a free spin.
            if (CanCollectFreeSpin && currencies.Spins < amount)
                ExplainMissingSpins();
            else
                model.Spin(amount, diamonds: 0, segments => TurnWheel(segments, ExplainMissingSpins));
        }

        /// <summary>
        /// With 0 or 1 spins this is a single spin without the diamond price. With 12,000 spins it
        /// uses 10,000 and pays the price once. The limit is applied before the cast, so a larger
        /// count can't overflow.
        /// </summary>
        public void TrySpinAll()
        {
            if (currencies.Spins <= 1)
                TrySpin(1);
            else if (!IsSpinning)
                model.Spin((int)Math.Min(currencies.Spins, DailySpins.MaxSpinsAtOnce), model.SpinAllDiamondCost, segments => TurnWheel(segments));
        }

        public void ClaimFreeSpin() => model.ClaimFreeSpin();

        /// <summary>Call when the player has seen the prize.</summary>
        public void OnSpinFinished() => IsSpinning = false;

        /// <summary>Leaving the screen ends the spin.</summary>
        public override void Pause() => IsSpinning = false;

        public override void Close()
        {
            if (!IsSpinning)
                views.NavigateBack(this);
        }

        void ShowSpins(long count) =>
            (Spins, HasSpins, CanSpinAll) = (Stringonicer.MakeFancyNumberString(count), count > 0, count >= MinNumberOfSpinsForSpinAll);

        /// <param name="explain">Called if nothing was paid.</param>
        void TurnWheel(IReadOnlyList<int> segments, Action? explain = null)
        {
            // An empty list means that nothing was paid, so the wheel must stay at rest.
            if (segments.Count == 0)
            {
                explain?.Invoke();
                return;
            }
            // Set before the segments, because the view reacts to TargetSegments and ignores the
            // change unless IsSpinning is already true.
            IsSpinning = true;
            TargetSegments = segments;
        }

        /// <summary>
        /// The first case that applies wins: a waiting free spin is mentioned before an
        /// advertisement, and the general text is left for when neither is available.
        /// </summary>
        void ExplainMissingSpins() => views.ShowMessage(LC.DAILYSPINS_POPUP_NO_SPIN_TITLE, Localizer.L(
            CanCollectFreeSpin ? LC.DAILYSPINS_POPUP_FREE_SPIN_DESCRIPTION
            : CanWatchAd ? LC.DAILYSPINS_POPUP_NO_SPIN_WATCH_AD_DESCRIPTION
            : LC.DAILYSPINS_POPUP_NO_SPIN_DESCRIPTION));
    }
}
