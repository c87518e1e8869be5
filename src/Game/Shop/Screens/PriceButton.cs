namespace Brindlefog;

/// <summary>Shows the price of a package, and whether the player can pay it.</summary>
public sealed class PriceButton : View<PackageVM>
{
    /// <summary>
    /// Seconds for which nothing can be bought after another package has taken the place: an offer may end just before the player clicks on it.
    /// </summary>
    const double ReactionTime = .4;

    readonly TextButton button;

    public PriceButton(float textSize, Action clicked)
    {
        Add(button = new TextButton(ButtonColor.Green, clicked: clicked) { HasPriceBeside = true, PriceSize = textSize, Sound = ButtonSFX.SoundType.Purchase });
        button.Fill();
        Observe(vm => button.IsTooExpensive = vm.IsTooExpensive);
    }

    public ButtonColor Color { set => button.Color = value; }

    public override void Setup(PackageVM viewModel)
    {
        if (BoundTo is not null && BoundTo != viewModel)
        {
            IgnoresPointer = true;
            this.After(ReactionTime, () => IgnoresPointer = false);
        }
        base.Setup(viewModel);
        button.Price = viewModel.Price;
    }
}
