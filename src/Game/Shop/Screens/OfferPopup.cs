/*
 * Lays out the popup once in the constructor and refills it through Show when the view model's
 * Offer changes. Setup connects the shopkeeper to its own view model, and OnShown slides it in
 * from the left. Show also rebuilds the content tiles, scales them to the space available, and
 * animates them only if the popup is active in the tree. The frame's close button and the overlay
 * both end in ViewModel.Close, while the price button buys the offer that the view model holds.
 */
namespace Brindlefog;

/// <summary>A popup with one offer: the shopkeeper, the package and its content, and the old and the new price.</summary>
public abstract class OfferPopup<VM> : View<VM> where VM : OfferPopupVM
{
    /// <summary>Seconds between the appearance of two tiles.</summary>
    const float TileDelay = .08f;

    const float TileGap = 18;

    /// <summary>
    /// The space for the row of tiles, whose width limits the scale in Show.
    /// </summary>
    static readonly Vector2 tileArea = new(590, 178);

    readonly ShopDude dude = new(width: 740);
    readonly PopupFrame frame;
    readonly PackagePicture picture = new(330) { Pivot = new(.5f, PackagePicture.Ground) };
    readonly DynamicFont nameText = new(FontStyle.Title2) { Color = Palette.Gold, Horizontal = HorizontalAlignment.Left, Shrinks = true, Size = new(560, 64) };
    readonly DynamicFont descriptionText = new(FontStyle.Description) { FontSize = 30, Size = new(560, 90) };
    readonly Row tiles = new(TileGap) { Justify = Alignment.Start, IgnoresPointer = true };
    readonly Sticker discountBadge = new(size: 140) { Rotation = 0 };
    readonly PaperTag exclusiveBadge = new(LC.SHOP_POPUP_EXCLUSIVE);
    readonly ShopItemTimerUI timerUI = new(LC.SHOP_POPUP_TIMER);
    readonly OldPrice oldPrice = new() { FontSize = 38 };
    readonly PriceButton price;

    /// <summary>Holds the shopkeeper and the panel. Derived popups can add something.</summary>
    protected FixedLayout Stall { get; } = new(1800);

    /// <param name="titleKey">Title on the ribbon. If it is empty, the offer's name is there.</param>
    /// <param name="hasTimer">Whether the offer ends after some time.</param>
    protected OfferPopup(string titleKey = "", bool hasTimer = true)
    {
        Layer = Layers.Popups;
        dude.PlaceBubble(30, 40);
        timerUI.Active = hasTimer;
        // Also decides where the name goes: while this text is inactive, Show writes the offer's
        // name on the ribbon instead.
        nameText.Active = titleKey.Length > 0;
        frame = new PopupFrame(titleKey, close: () => ViewModel.Close()) { HasLantern = false, Size = new(1180, 720) };
        frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });
        price = new PriceButton(textSize: 62, () => ViewModel.Purchase()) { Color = ButtonColor.Gold, Size = new(368, 140) };
        frame.Content = new Node
        {
            Size = new(1100, 580),
            Children =
            [
                new Image("shop/podium") { Width = 440, IgnoresPointer = true }.At(20, 44),
                picture.At(240, 406),
                discountBadge.At(358, 0),
                exclusiveBadge.At(340, 60),
                new Row { Size = new(440, 64), IgnoresPointer = true, Justify = Alignment.Center, Children = [timerUI] }.At(20, 500),
                nameText.At(520, 0),
                descriptionText.At(520, titleKey.Length > 0 ? 70 : 30),
                tiles.At(520, 190),
                new Row { Size = new(180, 80), IgnoresPointer = true, Justify = Alignment.Center, Children = [oldPrice] }.At(520, 448),
                price.At(712, 418),
            ],
        };
        Stall.Children = [frame.At(660, 200), dude.At(60, 262)];
        Children = [new ModalOverlay(() => ViewModel.Close()), Stall];
        Observe(vm => Show(vm.Offer));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        dude.Setup(viewModel.ShopDude);
    }

    protected override void OnShown()
    {
        // The animation of the previous time may still be running.
        dude.CompleteAnimations();
        // Moves the shopkeeper 700 to the left and then back by the same distance, so it ends
        // where it stood. Starting from the middle of an unfinished slide would leave it in the
        // wrong place after each opening.
        dude.Position -= new Vector2(700, 0);
        dude.MoveXTo(dude.Position.X + 700, .35, Ease.OutBack).InRealTime();
    }

    void Show(SpecialShopItemUI.VM offer)
    {
        if (!nameText.Active)
            frame.Title = offer.Name;
        picture.Show(offer.PackageId, offer.Minion);
        nameText.Text = offer.Name;
        descriptionText.Text = offer.Description;
        discountBadge.Text = offer.Discount;
        discountBadge.Active = offer.Discount.Length > 0;
        exclusiveBadge.Active = offer.IsExclusive;
        timerUI.Setup(offer.TimerUIViewModel);
        oldPrice.Text = offer.OldPrice;
        price.Setup(offer);
        PackageTile[] newTiles = [.. offer.Contents.Concat(offer.Bonuses).Select(content => new PackageTile(content))];
        tiles.Children = newTiles;
        // There is no gap after the last tile, so one is subtracted. Four tiles need four widths
        // and 3 * 18 = 54 for the gaps.
        var unscaledWidth = newTiles.Length * (PackageTile.DefaultWidth + TileGap) - TileGap;
        // Shrinks a row that is too wide, but never enlarges a short one. A width of 1180 gives
        // 590 / 1180 = .5.
        tiles.LayoutScale = MathF.Min(1, tileArea.X / unscaledWidth);
        // Divided by the scale, so that the row covers the same area once it is scaled: at .5 its
        // own size is 1180 by 356.
        tiles.Size = tileArea / tiles.LayoutScale;
        // Without this, tiles filled in before the popup is active would be set to zero size and
        // animated unseen.
        if (!IsActiveInTree)
            return;
        picture.PunchScale(.1f, .3);
        foreach (var (index, tile) in newTiles.Index())
        {
            tile.Scale = default;
            // Each tile starts a little after the one before it: the third has index 2 and waits
            // .16 seconds.
            tile.ScaleTo(1, .25, Ease.OutBack).After(index * TileDelay).InRealTime();
        }
    }
}
