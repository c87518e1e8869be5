namespace Brindlefog;

/// <summary>What the keeper has for somebody who has just lost a fight.</summary>
public sealed class ShopLoserPopupUI() : OfferPopup<ShopLoserPopupUI.VM>(hasTimer: false)
{
    [VMView<ShopLoserPopupUI>(IsOverlay = true)]
    public sealed class VM : OfferPopupVM
    {
        VM(SpecialShopItem offer, Avatars avatars, Currencies currencies, IViews views) : base(views) =>
            Offer = new(offer, isFeatured: true, avatars, currencies, ShopDude);

        public override SpecialShopItemUI.VM Offer { get; protected set; }

        /// <summary>Any of the offers for losers; none while there are none.</summary>
        public static VM? Create(Shop shop, Avatars avatars, Currencies currencies, IViews views)
        {
            var offers = shop.AllLoserShopItems.ToList();
            return offers.Count == 0 ? null : new(offers[RandomGenerator.Shared.Range(0, offers.Count)], avatars, currencies, views);
        }

        /// <summary>He asks once.</summary>
        public override void Purchase()
        {
            if (!Offer.IsOutOfReach)
                Close();
            base.Purchase();
        }
    }
}
