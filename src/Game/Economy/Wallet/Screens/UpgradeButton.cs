namespace Brindlefog;

/// <summary>
/// Shows the price of the next upgrade and buys it. If the player has too little, the wallet offers diamonds or the shop.
/// Holding it repeats small upgrades.
/// </summary>
public sealed partial class UpgradeButton : View<UpgradeButton.VM>
{
    readonly ExtendedButton button;

    /// <param name="color">Green for one of many upgrades, gold for the main action of a screen.</param>
    /// <param name="key">The localization key of a label, which replaces the arrow.</param>
    public UpgradeButton(ButtonColor? color = null, string key = "")
    {
        PriceIcon = key.Length > 0 ? null : "up";
        Children = [button = new ExtendedButton(color ?? ButtonColor.Green, key) { HasPriceBeside = true, PriceSize = 38, Size = new(252, 112) }];
        button.SetCallback(Upgrade);
        button.GetActionDelay = () => ViewModel.RepeatInterval;
        Observe(vm => ShowPrice(vm.ButtonText));
        Observe(vm => button.IsTooExpensive = vm.IsTooExpensive);
        Observe(vm => button.IsHoldable = vm.IsHoldable);
        Observe(vm => ShowWhetherEnabled(vm.IsButtonEnabled));
    }

    public Vector2 ButtonSize { get => button.Size; init => button.Size = value; }

    /// <summary>Set it in lists, so that all prices have the same size.</summary>
    public float? PriceSize { init => button.PriceSize = value; }

    public bool FillsWidth
    {
        init
        {
            if (!value)
                return;
            Height = button.Height;
            button.PinnedTo = Anchors.FullWidth;
            button.SizeDelta = new(0, Height);
        }
    }

    /// <summary>The icon before the price. Hidden while the button is disabled.</summary>
    public string? PriceIcon { get; init; }

    /// <summary>Disables the button while the animation of the last upgrade is playing.</summary>
    public bool IsBlocked
    {
        get;
        set
        {
            field = value;
            ShowPrice(ViewModel.ButtonText);
            ShowWhetherEnabled(ViewModel.IsButtonEnabled);
        }
    }

    void ShowPrice(string price) => button.Price = IsBlocked ? "" : price;

    void ShowWhetherEnabled(bool isEnabled)
    {
        button.Interactable = isEnabled && !IsBlocked;
        button.Icon = isEnabled ? PriceIcon : null;
    }

    bool Upgrade() => !IsBlocked && ViewModel.Click();
}
