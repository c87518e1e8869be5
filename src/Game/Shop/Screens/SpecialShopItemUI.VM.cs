namespace Brindlefog;

public sealed partial class SpecialShopItemUI
{
    public sealed class VM(SpecialShopItem offer, bool isFeatured, Avatars avatars, Currencies currencies, ShopDude.VM shopDude)
        : PackageVM(offer, offer.ReferenceId, avatars, currencies, shopDude)
    {
        public SpecialShopItem Offer => offer;

        /// <summary>Whether it is highlighted. On the shelf this is the offer that the map shows, too.</summary>
        public bool IsFeatured => isFeatured;

        /// <summary>The price without the offer. Empty if the offer isn't cheaper.</summary>
        public string OldPrice => offer.Discount > 0 ? offer.OldPriceText : "";

        public string Discount => offer.Discount > 0 ? Stringonicer.MakePercentString(-offer.Discount) : "";

        /// <summary>Whether it is marked "Only here" in place of a discount.</summary>
        public bool IsExclusive => offer.Discount <= 0;

        public ShopItemTimerUI.VM TimerUIViewModel { get; } = new(offer);

        protected override void onDispose()
        {
            base.onDispose();
            TimerUIViewModel.Dispose();
        }
    }
}
