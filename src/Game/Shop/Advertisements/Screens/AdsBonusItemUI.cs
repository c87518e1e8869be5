/*
 * Lays out one boost at fixed positions on a picture of a shelf board and binds each part to the
 * view model. The constructor builds the nodes once, and later changes arrive through the
 * observers, which set texts, swap the picture or switch buttons on and off. The two watch buttons
 * get view models of their own, whereas the diamond button calls UseDiamonds directly.
 */
namespace Brindlefog;

/// <summary>A boost on the shelf: its effect, its remaining time, and the buttons to extend it.</summary>
public sealed partial class AdsBonusItemUI : View<AdsBonusItemUI.VM>
{
    static readonly Vector2 size = new(402, 438);

    readonly Image board = new("shop/shelf-boost") { PinnedTo = Anchors.TopLeft };
    readonly Icon boostImage = new("", 136);
    readonly DynamicFont titleText = new(FontStyle.Title3) { FontSize = 36, Color = Palette.Gold, Shrinks = true, Width = 354 };
    readonly DynamicFont descriptionText = new(FontStyle.Description) { FontSize = Metrics.MinTextSize, Width = 354 };
    readonly DynamicFont extendTimeText = new(FontStyle.Digits) { FontSize = 40, Shrinks = true, Width = 206 };
    readonly Chip timer = new("clock", color: Palette.Success);
    /// <summary>
    /// One watch button of 222, the gap of 8 and the diamond button of 136 fill the row's width of
    /// 366. Change these numbers together.
    /// </summary>
    readonly WatchAdButton watchAdButton = new() { ButtonSize = new(222, 80), TextSize = 34 };
    readonly WatchAdButton watchAdWithDiamonds = new() { ButtonSize = new(222, 80), TextSize = 34 };
    readonly TextButton diamonds;

    public AdsBonusItemUI()
    {
        // The row begins at 18 and is 366 wide, so it ends at 384 and leaves 18 free on the right
        // as well.
        Size = size;
        Children =
        [
            board,
            boostImage.At(26, 12),
            new Column(0) { Size = new(226, 130), Justify = Alignment.Center, Children = [timer, extendTimeText] }.At(166, 12),
            titleText.At(26, 182),
            descriptionText.At(26, 224),
            new Row(8)
            {
                Size = new(366, 80),
                Children =
                [
                    watchAdButton, watchAdWithDiamonds,
                    (diamonds = new TextButton(ButtonColor.Green, clicked: () => ViewModel.UseDiamonds())
                    {
                        Size = new(136, 80), TextSize = 34, IsPurchase = true, Sound = ButtonSFX.SoundType.Purchase,
                    }),
                ],
            }.At(18, 342),
        ];
        Observe(vm => boostImage.IconName = vm.IconName);
        Observe(vm => titleText.SetLocalizationKey(vm.TitleText));
        Observe(vm => descriptionText.Text = vm.DescriptionText);
        Observe(vm => extendTimeText.Text = vm.ExtendTimeText);
        Observe(vm => diamonds.Text = vm.DiamondText);
        Observe(vm => diamonds.Active = vm.HasToWatch);
        Observe(vm => timer.Text = vm.TimerText);
        Observe(vm => ShowActive(vm.IsBoostActive));
        Observe(vm => watchAdButton.Setup(vm.WatchAdButtonVM));
        Observe(vm => watchAdWithDiamonds.Setup(vm.WatchAdWithDiamondsButtonVM));
        // Both states come from the same flag, so exactly one of the two watch buttons is active
        // and they never compete for the space in the row.
        Observe(vm => (watchAdButton.Active, watchAdWithDiamonds.Active) = (vm.CanUseFreeAdToExtend, !vm.CanUseFreeAdToExtend));
    }

    /// <summary>
    /// Keeps the size from the constructor, to which the positions of the children are matched.
    /// </summary>
    protected override bool StretchesByDefault => false;

    /// <summary>
    /// Changes the picture of the existing board instead of adding another node, so that it stays
    /// the first child, behind the texts and buttons.
    /// </summary>
    void ShowActive(bool isActive)
    {
        timer.Active = isActive;
        board.Picture = Pictures.Get(isActive ? "shop/shelf-boost-lit" : "shop/shelf-boost");
    }
}
