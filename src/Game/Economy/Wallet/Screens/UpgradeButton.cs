namespace Brindlefog;

/// <summary>
/// The button of every upgrade: it says what the next step costs and does it. What is too dear looks so, but it can be pressed:
/// the wallet then knows a way. Held down it goes on, where steps are small.
/// </summary>
public sealed partial class UpgradeButton : View<UpgradeButton.VM>
{
    readonly ExtendedButton button;

    /// <param name="color">Green for one of many, gold for the one thing to do.</param>
    /// <param name="key">What it does, where that isn't told by an arrow.</param>
    public UpgradeButton(PillowColor? color = null, string key = "")
    {
        Sign = key.Length > 0 ? null : "up";
        Children = [button = new ExtendedButton(color ?? PillowColor.Green, key) { HasPriceBeside = true, PriceSize = 38, Size = new(252, 112) }];
        button.SetCallback(Upgrade);
        button.Rhythm = () => ViewModel.TimeToLetGo;
        Follow(vm => ShowPrice(vm.ButtonText));
        Follow(vm => button.IsTooDear = vm.IsTooDear);
        Follow(vm => button.IsHoldable = vm.IsHoldable);
        Follow(vm => ShowWhetherEnabled(vm.IsButtonEnabled));
    }

    public Vector2 ButtonSize { get => button.Size; init => button.Size = value; }

    /// <summary>In a list all prices have the same.</summary>
    public float? PriceSize { init => button.PriceSize = value; }

    /// <summary>Whether it is as wide as the place where it stands.</summary>
    public bool FillsWidth
    {
        init
        {
            if (!value)
                return;
            Height = button.Height;
            button.PinnedTo = Anchors.WholeWidth;
            button.SizeDelta = new(0, Height);
        }
    }

    /// <summary>The icon before the price, while there is something to be had for it.</summary>
    public string? Sign { get; init; }

    /// <summary>Whether it waits until something has been seen that the last press has begun.</summary>
    public bool IsResting
    {
        get;
        set
        {
            field = value;
            ShowPrice(ViewModel.ButtonText);
            ShowWhetherEnabled(ViewModel.IsButtonEnabled);
        }
    }

    void ShowPrice(string price) => button.Price = IsResting ? "" : price;

    void ShowWhetherEnabled(bool isEnabled)
    {
        button.Interactable = isEnabled && !IsResting;
        button.Icon = isEnabled ? Sign : null;
    }

    bool Upgrade() => !IsResting && ViewModel.Click();
}
