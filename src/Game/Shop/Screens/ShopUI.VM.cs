/*
 * Decides which tabs the shop has, which one is open and which view models are on its shelf. Open
 * changes the tab at the player's request, and OnShopChanged reacts to the shop; both lead to
 * UpdateItems, which derives the tabs and the three lists anew. Packages that stay keep their view
 * models, and those that go are disposed. All packages share one ShopDude, who greets on each
 * visit and change of tab, describes packages and rejoices at purchases.
 */
namespace Brindlefog;

public sealed partial class ShopUI
{
    /// <summary>In the order in which they are shown.</summary>
    public enum Tab { Premium, Resource, Special, Artefact, Avatar, Other }

    /// <summary>The open tab and its items. The next visit starts with the same tab. Tabs without anything to sell are hidden.</summary>
    [VMView<ShopUI>]
    public sealed class VM : ViewModel, IShopScreen
    {
        readonly Shop shop;
        readonly Reset reset;
        readonly Avatars avatars;
        readonly Currencies currencies;
        readonly IViews views;
        readonly PromoCodesUI.VM promoCodes;
        /// <summary>
        /// Picked once in the constructor, null if there was none. UpdateItems shows or hides this
        /// one instance, and it is handed to own, so the loop in onDispose leaves it out.
        /// </summary>
        readonly DailySpecialShopItemUI.VM? dailySpecial;
        /// <summary>
        /// Stays true for the rest of the visit once the offers have been open. Resume sets it anew
        /// for the next visit.
        /// </summary>
        bool hasVisitedSpecialOfferTab;

        public VM(Shop shop, Reset reset, Avatars avatars, Currencies currencies, PromoCodes promoCodes, IViews views)
        {
            this.promoCodes = own(new PromoCodesUI.VM(views, promoCodes));
            (this.shop, this.reset, this.avatars, this.currencies, this.views) = (shop, reset, avatars, currencies, views);
            if (shop.CurrentDailySpecial is { } daily)
            {
                dailySpecial = own(new DailySpecialShopItemUI.VM(daily, ShopDude));
                observe(dailySpecial, its => ShowOtherTabAlert = its.IsPurchasable);
            }
            observe(shop, its => ShowSpecialTabAlert = its.HasNewSpecialOffers);
            observe(currencies, its => Trophies = Stringonicer.MakeFancyNumberString(its.Trophies));
            shop.PropertyChanged += OnShopChanged;
            shop.OnPurchase += Rejoice;
            // Has to precede UpdateItems, which moves on to the first tab with items if there are
            // no offers.
            SelectedTab = Tab.Special;
            UpdateItems();
        }

        public ViewModel Screen => this;

        /// <summary>
        /// Initialised before the constructor's body runs, which already passes it to the daily
        /// special.
        /// </summary>
        public ShopDude.VM ShopDude { get; } = new();

        public Tab SelectedTab { get; private set => setProperty(ref field, value); }

        /// <summary>Those with something to sell.</summary>
        public IReadOnlyList<Tab> Tabs { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

        // What the shelf shows: the items of the open tab, or the offers.

        public IReadOnlyList<ShopItemUI.VM> ItemViewModels { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

        /// <summary>
        /// Compared by elements, because UpdateItems builds a new list on each change of the shop.
        /// Reused view models make an unchanged shelf equal to the old one.
        /// </summary>
        public IReadOnlyList<SpecialShopItemUI.VM> SpecialItemsViewModels { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

        public IReadOnlyList<DailySpecialShopItemUI.VM> DailySpecialItemsViewModels
        {
            get;
            private set => setProperty(ref field, value, Enumerable.SequenceEqual);
        } = [];

        /// <summary>The item to scroll to. Empty once the shelf has done so.</summary>
        public string SelectedPackageId { get; set; } = "";

        /// <summary>Whether there is something free today.</summary>
        public bool ShowOtherTabAlert { get; private set => setProperty(ref field, value); }

        /// <summary>Whether there are offers that the player hasn't looked at.</summary>
        public bool ShowSpecialTabAlert { get; private set => setProperty(ref field, value); }

        /// <summary>Shown here, because the currency bar has no trophies.</summary>
        public string Trophies { get; private set => setProperty(ref field, value); } = "";

        // Each returns whether it has changed the tab. It does nothing if "show" is false.

        public bool ShowPremiumCurrencyTab(bool show) => show && Open(Tab.Premium);

        public bool ShowResourceTab(bool show) => show && Open(Tab.Resource);

        public bool ShowSpecialTab(bool show) => show && Open(Tab.Special);

        public bool ShowArtefactTab(bool show) => show && Open(Tab.Artefact);

        public bool ShowAvatarTab(bool show) => show && Open(Tab.Avatar);

        public bool ShowOtherTab(bool show, string? packageId = null)
        {
            if (!show)
                return false;
            // Set before the tab opens, so that whoever reacts to the change finds it, and also if
            // the tab is open already and the result is false. Null clears an earlier request.
            SelectedPackageId = packageId ?? "";
            return Open(Tab.Other);
        }

        public void ShowPromoCodes() => views.NavigateTo(promoCodes);

        /// <summary>For the tutorial.</summary>
        public void PurchaseFakeAvatarPack() => shop.TutorialAvatarPack?.Purchase();

        /// <inheritdoc cref="PurchaseFakeAvatarPack"/>
        public void PurchaseArtefactPack() => shop.CurrentArtefactShopItems.FirstOrDefault()?.Purchase();

        public override void Resume()
        {
            // The tab is kept between visits, so the offers can be on screen without a call of
            // Open.
            hasVisitedSpecialOfferTab = SelectedTab == Tab.Special;
            Greet();
        }

        public override void Close()
        {
            MarkVisitedOffersAsViewed();
            views.NavigateBack(this);
        }

        /// <summary>
        /// The shop would otherwise go on calling this view model. The packages need disposal too,
        /// since PackageVM listens to the currencies.
        /// </summary>
        protected override void onDispose()
        {
            shop.PropertyChanged -= OnShopChanged;
            shop.OnPurchase -= Rejoice;
            foreach (var package in ItemViewModels.Concat<ViewModel>(SpecialItemsViewModels))
                package.Dispose();
            ShopDude.Dispose();
        }

        /// <summary>
        /// Returns true if another tab than the open one was asked for, even if that tab has
        /// nothing to sell and UpdateItems moves on to the first that has.
        /// </summary>
        bool Open(Tab tab)
        {
            if (SelectedTab == tab)
                return false;
            // Comes before the flag is set below. In the other order, opening the offers would
            // mark them as viewed at once.
            MarkVisitedOffersAsViewed();
            SelectedTab = tab;
            hasVisitedSpecialOfferTab |= tab == Tab.Special;
            UpdateItems();
            // Greets after UpdateItems, so that the words fit the tab that is really open.
            Greet();
            return true;
        }

        /// <summary>When the player leaves the offers, they count as viewed.</summary>
        void MarkVisitedOffersAsViewed()
        {
            if (hasVisitedSpecialOfferTab)
                shop.MarkAllSpecialOffersAsViewed();
        }

        void OnShopChanged(object sender, PropertyChange change) => UpdateItems();

        /// <summary>
        /// The order matters: the tabs decide whether the selected one can stay, and the selected
        /// one decides what the lists contain. If no tab has items, the selection stays and the
        /// shelf is empty.
        /// </summary>
        void UpdateItems()
        {
            Tabs = [.. Enum.GetValues<Tab>().Where(HasItems)];
            // Leave a tab that is sold out.
            if (!Tabs.Contains(SelectedTab) && Tabs.Count > 0)
                SelectedTab = Tabs[0];
            DailySpecialItemsViewModels = SelectedTab == Tab.Other && dailySpecial is not null ? [dailySpecial] : [];

            // Remembered before the properties change, both to find view models to reuse and to
            // see which have gone.
            var (oldOffers, oldItems) = (SpecialItemsViewModels, ItemViewModels);
            SpecialItemsViewModels = SelectedTab != Tab.Special ? [] :
            [
                .. shop.CurrentSpecialShopItems.Select(offer =>
                    oldOffers.FirstOrDefault(shown => shown.Offer == offer) ?? new(offer, isFeatured: offer == shop.CurrentSpecial, avatars, currencies, ShopDude)),
            ];
            ItemViewModels =
            [
                .. GetItems(SelectedTab).Select(item =>
                    oldItems.FirstOrDefault(shown => shown.Item == item) ?? new(item, reset, avatars, currencies, ShopDude)),
            ];
            // With A, B and C before and A and C now, B is disposed. This comes last, when the
            // lists no longer contain it.
            foreach (var removed in oldOffers.Except(SpecialItemsViewModels).Concat<ViewModel>(oldItems.Except(ItemViewModels)))
                removed.Dispose();
        }

        /// <summary>
        /// Offers are counted separately, because GetItems yields none for their tab. The daily
        /// special alone is enough to show the last tab.
        /// </summary>
        bool HasItems(Tab tab) =>
            tab == Tab.Special ? shop.CurrentSpecialShopItems.Count > 0 : (tab == Tab.Other && dailySpecial is not null) || GetItems(tab).Any();

        /// <summary>
        /// Within a tab, items come before payment items. Resources alone are sorted by price, and
        /// just their first group.
        /// </summary>
        IEnumerable<CatalogueItem> GetItems(Tab tab)
        {
            IEnumerable<CatalogueItem> items = tab switch
            {
                Tab.Premium => [.. shop.PremiumShopItems, .. shop.PremiumPaymentItems],
                Tab.Resource => [.. shop.ResourceShopItems.OrderBy(item => item.Price), .. shop.ResourcePaymentItems],
                Tab.Artefact => [.. shop.CurrentArtefactShopItems, .. shop.CurrentArtefactPaymentItems],
                Tab.Avatar => [.. shop.CurrentAvatarShopItems, .. shop.CurrentAvatarPaymentItems],
                Tab.Other => [.. shop.CurrentOtherShopItems, .. shop.CurrentOtherPaymentItems],
                _ => [],
            };
            // HasItems uses this result too, so a tab with nothing but hidden items disappears.
            return items.Where(item => !item.IsHidden);
        }

        /// <summary>
        /// The mood passed here also becomes his default, to which he returns after rejoicing: on
        /// the offers tab he whispers again after a sale.
        /// </summary>
        void Greet() => ShopDude.Say(
            Localizer.L(SelectedTab switch
            {
                Tab.Premium => LC.SHOP_PREMIUM_DESCRIPTION,
                Tab.Resource => LC.SHOP_RESOURCE_DESCRIPTION,
                Tab.Special => LC.SHOP_SPECIALS_DESCRIPTION,
                Tab.Artefact => LC.SHOP_ARTEFACTS_DESCRIPTION,
                Tab.Avatar => LC.SHOP_AVATARS_DESCRIPTION,
                _ => LC.SHOP_DAILY_DESCRIPTION,
            }),
            SelectedTab == Tab.Special ? ShopDudePicture.Mood.Whisper : ShopDudePicture.Mood.Welcome);

        void Rejoice(IShopItem bought) => ShopDude.Rejoice();
    }
}
