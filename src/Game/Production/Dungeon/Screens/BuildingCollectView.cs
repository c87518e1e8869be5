/*
 * Shows the product, the fill level and the amount of a room's storage in one row, with a button
 * to collect it. The constructor builds the row once and binds it to the view model, so later
 * changes arrive through the observers. A click goes to the view model's Collect, whose particle
 * count comes back to AnimateCoins and sends coins to the currency bar.
 */
namespace Brindlefog;

/// <summary>What a room has stored, and the button that collects it.</summary>
public sealed partial class BuildingCollectView : View<BuildingCollectView.VM>
{
    readonly Icon icon;
    readonly ProgressBar progressBar;
    readonly TextButton button;
    readonly bool isLarge;

    /// <param name="isLarge">Shows a large button that is always golden. A small one is only golden when the storage is full.</param>
    public BuildingCollectView(bool isLarge = false)
    {
        this.isLarge = isLarge;
        Children =
        [
            new Row(8)
            {
                PinnedTo = Anchors.Fill,
                Children =
                [
                    (icon = new Icon("", 80)),
                    (progressBar = new ProgressBar { Grow = 1, MinSize = new(120, 0) }),
                    (button = new TextButton(ButtonColor.Green, LC.BUILDINGS_BUTTON_COLLECT, () => ViewModel.Collect())
                    {
                        Size = new(isLarge ? 264 : 196, isLarge ? 112 : 86), TextSize = isLarge ? 46 : 38,
                    }),
                ],
            },
        ];
        Observe(vm => icon.IconName = Icon.NameOf(vm.Product));
        Observe(vm => progressBar.Text = vm.AmountText);
        Observe(vm => progressBar.Fraction = vm.ProgressValue);
        Observe(vm => UpdateColor(isFull: vm.FillLevel == VM.MaxFillLevel));
        Observe(vm => AnimateCoins(vm.CurrencyAnimationParticles));
    }

    /// <summary>For narrow windows.</summary>
    public bool IsNarrow
    {
        set
        {
            icon.Size = new(value ? 60 : 80);
            // The wide sizes are those of the small button, so setting IsNarrow to false on a
            // large view would shrink its button from 264 x 112 to 196 x 86.
            button.Size = value ? new(156, 78) : new(196, 86);
            button.TextSize = value ? 32 : 38;
            progressBar.TextSize = value ? Metrics.MinTextSize : 32;
        }
    }

    void UpdateColor(bool isFull) => button.Color = isFull || isLarge ? ButtonColor.Gold : ButtonColor.Green;

    void AnimateCoins(int particles)
    {
        // Collect sets the count back to 0 after a harvest, which must not start another flight.
        // The tree check comes before Stage is read, and without an active currency bar the coins
        // have no target.
        if (particles == 0 || !IsActiveInTree || Stage!.Root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault() is not { } currencyBar)
            return;
        icon.PunchScale(.2f, .2);
        Action<Node, int>? animate = ViewModel.Product switch
        {
            Building.ProductType.Gold => currencyBar.AnimateGoldIncrease,
            Building.ProductType.Diamond => currencyBar.AnimateDiamondIncrease,
            Building.ProductType.Soul => currencyBar.AnimateSoulIncrease,
            Building.ProductType.Portal => currencyBar.AnimatePortalIncrease,
            // Everything else comes as a reward.
            _ => null,
        };
        // Null for products such as artefacts and traps: the icon has bounced, but no coins fly.
        animate?.Invoke(icon, particles);
    }
}
