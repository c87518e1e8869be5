/*
 * Ends in a fight whatever the player chooses. A reward, a failed advertisement and a dismissal
 * all lead to Fight, which takes the popup away and runs the continue action. A reward extends the
 * boosts first, and a dismissal starts the cooldown first. Fight acts only while this view model
 * is on top and hasn't been closed before.
 */
namespace Brindlefog;

public sealed partial class AdsOfferPreBattlePopupUI
{
    [VMView<AdsOfferPreBattlePopupUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly Ads ads;
        readonly IViews views;
        readonly Action continueAction;
        bool isClosed;

        /// <param name="continueAction">Begins the fight. Called once.</param>
        public VM(Ads ads, Currencies currencies, IViews views, Action continueAction)
        {
            (this.ads, this.views, this.continueAction) = (ads, views, continueAction);
            BonusEntryVMs = [.. ads.AdBoni.Select(boost => new AdBonusEntry.VM(boost))];
            WatchAdButtonVM = own(new WatchAdButton.VM(
                ads, currencies, views, Localizer.L(LC.ADS_BUTTON_WATCH), Localizer.L(LC.ADS_BUTTON_CLAIM),
                fallbackDiamondCost: (int)ads.DiamondCostPreBattle,
                onReward: () =>
                {
                    ads.ExtendAllBoniALittleBit();
                    Fight();
                },
                onError: Fight));
            observe(ads, its => IsAdFreeTimeHintVisible = !its.IsAdsFreeActive && its.HasShop);
        }

        public IReadOnlyList<AdBonusEntry.VM> BonusEntryVMs { get; }

        public WatchAdButton.VM WatchAdButtonVM { get; }

        public string Description => Localizer.LocalizeFormatted(LC.ADS_PREBATTLE_DESCRIPTION, Stringonicer.FormatTime(ads.ShortExtendDuration));

        public bool IsAdFreeTimeHintVisible { get; private set => setProperty(ref field, value); }

        /// <summary>From the shop the player returns to this offer.</summary>
        public void OpenAdFreeShop() => ads.OpenAdFreeShop();

        /// <summary>Closing it with any button or key counts as turning the offer down.</summary>
        public override void Close()
        {
            // Tested before Fight, which navigates away. A call while another view covers the
            // popup starts no cooldown.
            if (views.IsTop(this))
                ads.StartPreBattlePopupCooldown();
            Fight();
        }

        void Fight()
        {
            // Returning because another view is on top leaves isClosed false, so a later call can
            // still begin the fight.
            if (isClosed || !views.IsTop(this))
                return;
            // Set before navigating, so that a nested call can't run continueAction a second time.
            isClosed = true;
            views.NavigateBack(this);
            continueAction();
        }
    }
}
