/*
 * Shows one catalogue item as a card with picture, content, bonuses, name, price and badges. The
 * constructor lays out the parts once, and Setup fills them from a view model, so a card can be
 * given another item. Pointer events go through Highlight, which also makes the shopkeeper speak,
 * and a click on the price goes to the view model's Purchase. Close lowers a shutter over the
 * card, which stays down until the next Setup.
 */
namespace Brindlefog;

/// <summary>An item on the shelf. The shopkeeper describes it while the pointer is over it.</summary>
public sealed partial class ShopItemUI : View<ShopItemUI.VM>
{
    public static readonly Vector2 DesignSize = new(314, 388);

    /// <summary>Seconds in which the shutter closes.</summary>
    public const double ClosingDuration = .25;

    const float PictureSize = 216, HighlightedPictureSize = 236;

    static readonly Picture plain = Pictures.Get("shop/shelf-card"), lit = Pictures.Get("shop/shelf-card-lit");

    readonly Image compartment = new(plain) { IgnoresPointer = true };
    readonly PackagePicture picture = new(PictureSize) { Pivot = new(.5f, PackagePicture.Ground) };
    readonly DynamicFont contents = CreateLine(34);
    readonly Row bonuses = new(0) { Justify = Alignment.End, IgnoresPointer = true };
    readonly DynamicFont nameText = CreateLine(30);
    readonly Sticker badge = new(size: 118) { Rotation = 0 };
    readonly PaperTag exclusive = new(LC.SHOP_POPUP_SINGLE_PURCHASE);
    readonly Image resetBadge = new("shop/badge-reset") { Size = new(70) };
    readonly DynamicFont resetText = new(FontStyle.Digits) { FontSize = 26, Color = Palette.Success };
    /// <summary>
    /// Created in the constructor, because its click handler needs this instance. The handler reads
    /// ViewModel at the click and so buys the item that is bound then.
    /// </summary>
    readonly PriceButton price;
    readonly Image shutter = new("shop/shelf-shutter") { Active = false };

    public ShopItemUI()
    {
        Size = DesignSize;
        Children =
        [
            compartment.At(0, 0),
            picture.At(DesignSize.X / 2, 214),
            bonuses.At(20, 150),
            contents.At(17, 198),
            nameText.At(17, 244),
            (price = new PriceButton(textSize: 44, () => ViewModel.Purchase()) { Size = new(270, 84) }).At(22, 288),
            badge.At(-17, -15),
            exclusive.At(-10, 14),
            resetBadge.At(27, 23),
            resetText.At(22, 94),
            new Node { Size = shutter.Picture!.Size, ClipsChildren = true, IgnoresPointer = true, Children = [shutter] }.At(16, 14),
        ];
        bonuses.Size = new(DesignSize.X - 40, 48);
        Pointer.Enter = _ => Highlight(true);
        Pointer.Exit = _ => Highlight(false);
    }

    /// <summary>
    /// Asks the item itself, so it can turn true while the card is still open.
    /// </summary>
    public bool IsSoldOut => !ViewModel.Item.CanBePurchased;

    /// <summary>
    /// True from the start of the closing movement, not from its end.
    /// </summary>
    public bool IsClosed => shutter.Active;

    public void Close()
    {
        shutter.Active = true;
        // Starts one full height away from its place, where the clipping parent hides it, and
        // slides in from there.
        shutter.Position = new(0, shutter.Picture!.Size.Y);
        shutter.MoveYTo(0, ClosingDuration, Ease.InQuad);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The card may have been closed for its previous item.
        shutter.Active = false;
        picture.Show(viewModel.PackageId, viewModel.Minion);
        contents.Text = string.Join(' ', viewModel.Contents);
        bonuses.Children = [.. viewModel.Bonuses.Select(bonus => new Icon(bonus.Icon))];
        nameText.Text = viewModel.Name;
        price.Setup(viewModel);
        // The view model leaves Discount empty while the reset badge is shown, so the two badges,
        // which share a corner, don't overlap.
        badge.Text = viewModel.Discount;
        badge.Active = viewModel.Discount.Length > 0;
        exclusive.Active = viewModel.IsExclusive;
        resetBadge.Active = resetText.Active = viewModel.ShowResetGoldBoostBadge;
        resetText.Text = viewModel.ResetGoldBoostText;
    }

    static DynamicFont CreateLine(float fontSize) => new(FontStyle.Digits)
    {
        FontSize = fontSize, Shrinks = true, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
        Size = new(280, 46), IgnoresPointer = true,
    };

    void Highlight(bool isHighlighted)
    {
        compartment.Picture = isHighlighted ? lit : plain;
        nameText.Color = isHighlighted ? Palette.Gold : null;
        // Ends a movement still running from the last enter or exit, which would otherwise compete
        // for the scale.
        picture.StopAnimations();
        // Grows to 236 / 216, about 1.09 times, around the pivot on the ground, so the package
        // doesn't leave its shelf.
        picture.ScaleTo(isHighlighted ? HighlightedPictureSize / PictureSize : 1, .18, isHighlighted ? Ease.OutBack : Ease.OutQuad);
        if (isHighlighted)
            ViewModel.Describe();
    }
}
