/*
 * Keeps a popup in step with the shop's current special offer. Create makes a view model if there
 * is an offer, and the constructor subscribes to the shop. From then on OnShopChanged either swaps
 * the offer's view model or closes the popup, until onDispose ends the subscription.
 */
namespace Brindlefog;

/// <summary>The special offer that the map shows.</summary>
public sealed class ShopSpecialPopupUI() : OfferPopup<ShopSpecialPopupUI.VM>(LC.SHOP_POPUP_TITLE)
{
    /// <summary>When the offer ends or is sold out, the next one replaces it. If there is none, the popup closes.</summary>
    [VMView<ShopSpecialPopupUI>(IsOverlay = true)]
    public sealed class VM : OfferPopupVM
    {
        readonly Shop shop;
        readonly Avatars avatars;
        readonly Currencies currencies;

        VM(Shop shop, SpecialShopItem offer, Avatars avatars, Currencies currencies, IViews views) : base(views)
        {
            (this.shop, this.avatars, this.currencies) = (shop, avatars, currencies);
            Offer = CreateViewModel(offer);
            shop.PropertyChanged += OnShopChanged;
        }

        public override SpecialShopItemUI.VM Offer { get; protected set => setProperty(ref field, value); }

        /// <summary>Null if there is no offer.</summary>
        public static VM? Create(Shop shop, Avatars avatars, Currencies currencies, IViews views) =>
            shop.CurrentSpecial is { } offer ? new(shop, offer, avatars, currencies, views) : null;

        protected override void onDispose()
        {
            shop.PropertyChanged -= OnShopChanged;
            base.onDispose();
        }

        /// <summary>
        /// Each offer gets the same ShopDude, so the shopkeeper on screen stays when the offer
        /// changes.
        /// </summary>
        SpecialShopItemUI.VM CreateViewModel(SpecialShopItem offer) => new(offer, isFeatured: true, avatars, currencies, ShopDude);

        void OnShopChanged(object sender, PropertyChange change)
        {
            // Other changes of the shop must not replace the view model of an offer that is still
            // running.
            if (change.PropertyName != nameof(Shop.CurrentSpecial))
                return;
            if (shop.CurrentSpecial is { } next)
            {
                // The old view model is disposed after the new one has taken its place, so that
                // Offer never holds a disposed one during the swap.
                var old = Offer;
                Offer = CreateViewModel(next);
                old.Dispose();
            }
            else
            {
                Close();
            }
        }
    }
}
