/*
 * Draws the daily item in one of two states, available or taken, which a single flag selects. The
 * view model recalculates IsPurchasable from the item when IsExpired changes, and the view's
 * observer passes it on to ShowAvailability. A click on the button goes through the view model to
 * the item's Purchase. The card doesn't change at that moment, but when the completed purchase
 * restarts the timer.
 */
namespace Brindlefog;

/// <summary>The free item of the day, twice as wide as others. Once taken, it shows the time until the next one.</summary>
public sealed class DailySpecialShopItemUI : View<DailySpecialShopItemUI.VM>
{
    public static readonly Vector2 DesignSize = new(640, 388);

    static readonly EdgeInsets slices = new(110, 236, 110, 120);
    static readonly Picture plain = Pictures.Get("shop/shelf-card"), lit = Pictures.Get("shop/shelf-card-lit");
    static readonly Picture fish = Pictures.Get("shop/good-catch-of-the-day"), bones = Pictures.Get("shop/good-catch-gone");

    /// <summary>
    /// At 400 it is 12 taller than DesignSize, so the card reaches beyond the height used for
    /// layout.
    /// </summary>
    readonly Image compartment = new() { Slices = slices, Size = new(DesignSize.X, 400), IgnoresPointer = true };
    readonly Image picture = new(bones) { Size = new(216), IgnoresPointer = true };
    readonly WrappingRow possibleContents = new(14) { Size = new(300, 140), LineGap = 10, IgnoresPointer = true };
    readonly DynamicFont nameText = new(FontStyle.Title3, LC.SHOP_DAILY_TITLE)
    {
        FontSize = 34, Shrinks = true, Horizontal = HorizontalAlignment.Left, Size = new(320, 48),
    };
    readonly DynamicFont free = new(FontStyle.Digits, LC.SHOP_FREE) { Color = Palette.Success };
    readonly ShopItemTimerUI timerUI = new(LC.SHOP_DAILY_TIMER);
    readonly TextButton button;

    public DailySpecialShopItemUI()
    {
        Size = DesignSize;
        Children =
        [
            compartment.At(0, 0),
            picture.At(70, 17),
            possibleContents.At(306, 62),
            nameText.At(28, 248),
            free.At(28, 304),
            new Row { Size = new(480, 80), Justify = Alignment.End, IgnoresPointer = true, Children = [timerUI] }.At(134, 296),
            (button = new TextButton(ButtonColor.Gold, LC.SHOP_DAILY_BUTTON, () => ViewModel.Purchase()) { Size = new(252, 108) }).At(364, 254),
        ];
        // ViewModel is read when the pointer enters, not here, so the handler can be attached
        // before Setup has been called.
        Pointer.Enter = _ => ViewModel.Describe();
        Observe(vm => ShowAvailability(vm.IsPurchasable));
    }

    /// <summary>
    /// The icons are built here from the item's reward. A change of availability only shows or
    /// hides them, so another reward would need another Setup.
    /// </summary>
    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        timerUI.Setup(viewModel.TimerUIViewModel);
        possibleContents.Children = [.. viewModel.PossibleContents.Select(content => new Icon(content.Icon, 60))];
    }

    void ShowAvailability(bool isAvailable)
    {
        compartment.Picture = isAvailable ? lit : plain;
        picture.Picture = isAvailable ? fish : bones;
        // The timer is active exactly when these three are not, which lets it share the lower part
        // of the card with the price and the button.
        possibleContents.Active = free.Active = button.Active = isAvailable;
        timerUI.Active = !isAvailable;
    }

    public sealed class VM : ViewModel
    {
        readonly DailySpecialShopItem item;
        readonly ShopDude.VM shopDude;

        public VM(DailySpecialShopItem item, ShopDude.VM shopDude)
        {
            (this.item, this.shopDude) = (item, shopDude);
            TimerUIViewModel = own(new ShopItemTimerUI.VM(item));
            // CanBePurchased also depends on the number of purchases, which isn't observed.
            // CompletePurchase raises that number and restarts the timer together, so the change
            // of IsExpired covers both.
            observe(item, () => IsPurchasable = item.CanBePurchased, nameof(item.IsExpired));
        }

        /// <summary>The player gets one of these.</summary>
        public IReadOnlyList<PackageContent> PossibleContents => PackageContent.Of(item.Item);

        public bool IsPurchasable { get; private set => setProperty(ref field, value); }

        public ShopItemTimerUI.VM TimerUIViewModel { get; }

        public void Describe() => shopDude.Say(item.Description);

        public void Purchase() => item.Purchase();
    }
}
