/*
 * Shows one special offer as a card of fixed size. The constructor places the parts whose position
 * is the same for each offer, and Setup fills them and fits the price button to the offer.
 * Pressing that button purchases through the view model; hovering over the card enlarges the
 * picture and has the view model describe the offer.
 */
namespace Brindlefog;

/// <summary>An offer on the shelf: its content, its old and its new price, and the remaining time.</summary>
public sealed partial class SpecialShopItemUI : View<SpecialShopItemUI.VM>
{
    public static readonly Vector2 DesignSize = new(416, 780);

    const float PictureSize = 316;

    /// <summary>Width of the price button, alone and beside the old price.</summary>
    const float PriceWidth = 368, PriceWidthBesideOld = 216;

    static readonly Picture plain = Pictures.Get("shop/shelf-offer"), lit = Pictures.Get("shop/shelf-offer-lit");

    readonly Image compartment = new(plain) { IgnoresPointer = true };
    readonly PackagePicture picture = new(PictureSize);
    readonly ShopItemTimerUI timer = new(LC.SHOP_SPECIALS_TIMER);
    readonly DynamicFont nameText = new(FontStyle.Title3) { Shrinks = true, Horizontal = HorizontalAlignment.Center, Size = new(380, 52) };
    readonly DynamicFont descriptionText = new(FontStyle.Description) { FontSize = 28, Horizontal = HorizontalAlignment.Center, Size = new(376, 112) };
    readonly PackageContentLine contents = new() { Size = new(372, 84) };
    readonly Sticker discountBadge = new(size: 140) { Rotation = 0 };
    readonly PaperTag exclusiveBadge = new(LC.SHOP_POPUP_EXCLUSIVE);
    readonly OldPrice oldPrice = new() { FontSize = 36 };
    readonly PriceButton price;

    public SpecialShopItemUI()
    {
        Size = DesignSize;
        // The timer and the old price sit in rows of fixed width that centre them, so they stay
        // centred whatever the length of their text. The price button gets no position here
        // because that depends on its width, which Setup chooses.
        Children =
        [
            compartment.At(0, 0),
            picture.At((DesignSize.X - PictureSize) / 2, 20),
            new Row { Size = new(DesignSize.X, 60), Justify = Alignment.Center, IgnoresPointer = true, Children = [timer] }.At(0, 302),
            nameText.At(18, 366),
            descriptionText.At(20, 412),
            contents.At(22, 538),
            new Row { Size = new(140, 60), Justify = Alignment.Center, IgnoresPointer = true, Children = [oldPrice] }.At(20, 664),
            (price = new PriceButton(textSize: 52, () => ViewModel.Purchase()) { Height = 124 }),
            discountBadge.At(DesignSize.X - 118, -18),
            exclusiveBadge.At(-12, 14),
        ];
        Pointer.Enter = _ => Highlight(true);
        Pointer.Exit = _ => Highlight(false);
    }

    /// <summary>
    /// Sets both states of each badge, picture and colour, so nothing of an earlier offer remains
    /// when it is called again.
    /// </summary>
    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        compartment.Picture = viewModel.IsFeatured ? lit : plain;
        picture.Show(viewModel.PackageId, viewModel.Minion);
        timer.Setup(viewModel.TimerUIViewModel);
        nameText.Text = viewModel.Name;
        descriptionText.Text = viewModel.Description;
        contents.Show(viewModel);
        discountBadge.Text = viewModel.Discount;
        // The view model gives a discount text only above 0 percent and marks the offer as
        // exclusive otherwise, so the two badges don't appear together.
        discountBadge.Active = viewModel.Discount.Length > 0;
        exclusiveBadge.Active = viewModel.IsExclusive;
        oldPrice.Text = viewModel.OldPrice;
        price.Setup(viewModel);
        price.Color = viewModel.IsFeatured ? ButtonColor.Gold : ButtonColor.Green;
        price.Width = viewModel.OldPrice.Length > 0 ? PriceWidthBesideOld : PriceWidth;
        // Keeps a margin of 24 on the right. Alone, the button starts at 416 - 24 - 368 = 24,
        // which centres it. Beside an old price it starts at 416 - 24 - 216 = 176, just right of
        // the old price's row, which ends at 160.
        price.At(DesignSize.X - 24 - price.Width, 630);
    }

    void Highlight(bool isHighlighted)
    {
        // Stopped first, so that a quick exit doesn't leave the enlarging and the shrinking
        // animation working against each other.
        picture.StopAnimations();
        picture.ScaleTo(isHighlighted ? 1.06f : 1, .18, isHighlighted ? Ease.OutBack : Ease.OutQuad);
        if (isHighlighted)
            ViewModel.Describe();
    }
}
