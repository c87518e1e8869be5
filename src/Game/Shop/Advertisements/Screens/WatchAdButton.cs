namespace Brindlefog;

/// <summary>
/// The button with which every screen offers something for an advertisement.
/// <code>
/// watch = new WatchAdButton();
/// Observe(vm => watch.Setup(vm.WatchAd));
/// </code>
/// </summary>
public sealed partial class WatchAdButton : View<WatchAdButton.VM>
{
    readonly TextButton button;

    public WatchAdButton()
    {
        Add(button = new TextButton(ButtonColor.Blue, clicked: () => ViewModel.WatchAd()) { Icon = "play-video" });
        Observe(vm => ShowMode(vm.CurrentMode));
        Observe(vm => button.Text = vm.Label);
    }

    public new Vector2 MinSize { get => button.MinSize; set => button.MinSize = value; }

    /// <summary>A fixed size, for screens with little space.</summary>
    public Vector2 ButtonSize { set => button.Size = value; }

    public float? TextSize { get => button.TextSize; set => button.TextSize = value; }

    protected override bool StretchesByDefault => false;

    void ShowMode(VM.Mode mode)
    {
        button.Active = mode != VM.Mode.Disabled;
        button.IsEnabled = mode != VM.Mode.NotPurchasable;
        button.IsPurchase = ViewModel.HasPrice || mode == VM.Mode.Purchase;
        button.Color = mode is VM.Mode.AdActive or VM.Mode.AdInactive && !ViewModel.HasPrice ? ButtonColor.Blue : ButtonColor.Green;
        // Looks disabled, but can be pressed: then it says why there is no advertisement.
        button.IsTooExpensive = mode == VM.Mode.AdInactive;
        button.Icon = mode switch
        {
            _ when ViewModel.HasPrice => null,
            VM.Mode.AdFree => "quiet",
            VM.Mode.Purchase or VM.Mode.NotPurchasable => null,
            _ => "play-video",
        };
    }
}
