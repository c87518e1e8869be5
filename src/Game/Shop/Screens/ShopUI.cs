/*
 * Builds the shop screen and keeps it in step with its view model. The constructor creates the
 * controls once and registers observers, which pass tabs, lists, alerts and trophies on to them;
 * Setup then supplies the view model. The buttons only call the view model, and a change of the
 * selected tab comes back through Open. New items go through Refill, which can postpone Fill until
 * sold out cards have closed. Arrange places everything for the current width, and OnLateUpdate
 * scrolls to a requested package.
 */
namespace Brindlefog;

/// <summary>The shop: its tabs, the shelf and the shopkeeper.</summary>
public sealed partial class ShopUI : View<ShopUI.VM>
{
    /// <summary>The background. The game renders it in advance.</summary>
    public const string Background = "shop/stall-room";

    /// <summary>Left edge of the shelf. In a narrow window everything moves to the left, and half of the shopkeeper is outside.</summary>
    const float ShelfLeft = 584, NarrowShelfLeft = 424;

    /// <summary>Width below which a window counts as narrow.</summary>
    const float NarrowWidth = 1700;

    /// <summary>Space for badges that extend beyond the items.</summary>
    const float SpaceBeside = 60, SpaceAbove = 70;

    const float ShelfTop = 284;

    readonly Dictionary<Tab, ShopTabButton> tabButtons;
    readonly ShopTabBar tabBar = new();
    readonly ShopShelf shelf = new() { Padding = new(SpaceBeside, SpaceAbove, 32, 0) };
    readonly ScrollArea shelfArea;
    readonly ListView<SpecialShopItemUI, SpecialShopItemUI.VM> specialList = new(() => new());
    readonly ListView<DailySpecialShopItemUI, DailySpecialShopItemUI.VM> dailySpecialList = new(() => new());
    readonly ListView<ShopItemUI, ShopItemUI.VM> itemList = new(() => new());
    readonly ShopDude dude = new(width: 530) { IdleDelay = 12 };
    readonly Node counter;
    readonly Goose goose = new();
    readonly CurrencyPill trophies = new(Currency.Trophy);
    readonly TextButton coupons;

    /// <summary>
    /// The button actions read ViewModel when they are pressed, not here, so the buttons can exist
    /// before Setup has supplied one.
    /// </summary>
    public ShopUI()
    {
        coupons = new TextButton(ButtonColor.Grey, LC.PROMOCODES_HEADER, () => ViewModel.ShowPromoCodes())
        {
            Icon = "ticket", Size = new(296, 88), TextSize = 36, Sound = ButtonSFX.SoundType.Open,
        };
        // ShowTabs and Open go through these entries, so a tab without an entry here gets no
        // button even if the view model lists it. The alerts below look up Other and Special
        // directly and need both keys.
        tabButtons = new()
        {
            [Tab.Premium] = new("diamond", LC.SHOP_TAB_PREMIUM, () => ViewModel.ShowPremiumCurrencyTab(show: true)),
            [Tab.Resource] = new("gold", LC.SHOP_TAB_RESOURCE, () => ViewModel.ShowResourceTab(show: true)),
            [Tab.Special] = new("gift", LC.SHOP_TAB_SPECIAL, () => ViewModel.ShowSpecialTab(show: true)),
            [Tab.Artefact] = new("artefact", LC.SHOP_TAB_ARTEFACT, () => ViewModel.ShowArtefactTab(show: true)),
            [Tab.Avatar] = new("shard", LC.SHOP_TAB_AVATAR, () => ViewModel.ShowAvatarTab(show: true)),
            [Tab.Other] = new("star", LC.SHOP_TAB_OTHER, () => ViewModel.ShowOtherTab(show: true)),
        };
        tabBar.Add(tabButtons.Values);
        shelf.Add([specialList, dailySpecialList, itemList]);
        Children =
        [
            new Backdrop(Background) { ColorAbove = Palette.Night, ColorBelow = Palette.Night },
            shelfArea = new ScrollArea(ScrollDirection.Horizontal) { Content = shelf },
            tabBar,
            new Backdrop("shop/stall-roof") { ColorAbove = Palette.Night },
            new TopBar(LC.MAP_LABEL_SHOP, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
            dude,
            counter = new Image("shop/stall-counter") { IgnoresPointer = true },
            goose,
            trophies,
            coupons,
        ];
        Observe(vm => ShowTabs(vm.Tabs));
        Observe(vm => Open(vm.SelectedTab));
        Observe(vm => dailySpecialList.Setup(vm.DailySpecialItemsViewModels));
        // Both lists are read in one observer because Fill replaces them together, after the same
        // delay.
        Observe(vm => Refill(vm.ItemViewModels, vm.SpecialItemsViewModels));
        Observe(vm => tabButtons[Tab.Other].HasAlert = vm.ShowOtherTabAlert);
        Observe(vm => tabButtons[Tab.Special].HasAlert = vm.ShowSpecialTabAlert);
        Observe(vm => trophies.Text = vm.Trophies);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        dude.Setup(viewModel.ShopDude);
    }

    protected override void Arrange(Vector2 space)
    {
        var isNarrow = space.X < NarrowWidth;
        var left = isNarrow ? NarrowShelfLeft : ShelfLeft;
        // Zero in a wide window and 424 - 584 = -160 in a narrow one. It shifts what stands beside
        // the shelf by as much as the shelf itself.
        var offset = left - ShelfLeft;
        tabBar.At(left, 138).Size = new(space.X - left - 24, 132);
        shelf.VisibleWidth = space.X - left - 32;
        // The area starts 60 to the left of the shelf and 70 above it, and the padding of the
        // shelf moves the items back by the same amounts. Badges thus have room inside the scroll
        // area. At a width of 1600 it starts at 364 and is 1236 wide, while the first item still
        // starts at 424.
        shelfArea.At(left - SpaceBeside, ShelfTop - SpaceAbove).Size = new(space.X - left + SpaceBeside, space.Y - ShelfTop + SpaceAbove);
        dude.At(4 + offset, 474);
        // Subtracting the offset cancels the shift of the shopkeeper: -156 + 180 = 24, so the
        // bubble stays inside a narrow window although he is partly outside.
        dude.PlaceBubble(isNarrow ? 20 - offset : 104, 26, isNarrow ? 396 : 450);
        counter.At(-34 + offset, 862);
        goose.At(398 + offset, 692);
        coupons.At(18, 972);
        // The coupon button ends at 18 + 296 = 314, so the trophies fit to its right in a wide
        // window. In a narrow one the shelf already starts at 424, so they go above the button
        // instead.
        if (isNarrow)
            trophies.At(40, 890);
        else
            trophies.At(320, 976);
        base.Arrange(space);
    }

    /// <summary>Runs when the items have been laid out, so that it can scroll to one.</summary>
    protected override void OnLateUpdate()
    {
        if (ViewModel.SelectedPackageId.Length == 0)
            return;
        // Searches the item list only, not the offers. The id is cleared afterwards even if
        // nothing matched, so one request scrolls once and the player can then scroll freely.
        itemList.FocusIndex(item => item.ViewModel.PackageId == ViewModel.SelectedPackageId);
        ViewModel.SelectedPackageId = "";
    }

    void ShowTabs(IReadOnlyList<Tab> tabs)
    {
        foreach (var (tab, tabButton) in tabButtons)
            tabButton.Active = tabs.Contains(tab);
    }

    void Open(Tab selected)
    {
        // Opening or closing a button again would reset its hover colour.
        foreach (var (tab, tabButton) in tabButtons)
            if (tabButton.IsOpen != (tab == selected))
                tabButton.IsOpen = tab == selected;
        shelf.HasOffers = selected == Tab.Special;
        trophies.Active = selected == Tab.Premium;
        // Another tab starts at its beginning, not at the scroll position of the previous one.
        shelfArea.Offset = default;
        if (selected == Tab.Special)
            goose.Return();
    }

    /// <summary>The shutter of a sold out item closes before the others move up.</summary>
    void Refill(IReadOnlyList<ShopItemUI.VM> items, IReadOnlyList<SpecialShopItemUI.VM> offers)
    {
        // Cards that are already closed are left out, so they neither close again nor cause
        // another delay.
        var soldOut = itemList.Entries.Where(card => card is { IsSoldOut: true, IsClosed: false }).ToList();
        foreach (var card in soldOut)
            card.Close();
        // The delayed call reads the lists from the view model again, because the ones passed in
        // may be outdated by the time the shutters are down.
        if (soldOut.Count == 0)
            Fill(items, offers);
        else
            this.After(ShopItemUI.ClosingDuration, () => Fill(ViewModel.ItemViewModels, ViewModel.SpecialItemsViewModels));
    }

    void Fill(IReadOnlyList<ShopItemUI.VM> items, IReadOnlyList<SpecialShopItemUI.VM> offers)
    {
        itemList.Setup(items);
        specialList.Setup(offers);
    }
}
