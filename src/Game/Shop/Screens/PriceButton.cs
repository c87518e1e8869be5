namespace Brindlefog;

/// <summary>Shows the price of a package, and whether the player can pay it.</summary>
public sealed class PriceButton : View<PackageVM>
{
    readonly PillowButton button;

    public PriceButton(float textSize, Action clicked)
    {
        Add(button = new PillowButton(PillowColor.Green, clicked: clicked) { HasPriceBeside = true, PriceSize = textSize, Sound = ButtonSFX.SoundType.Purchase });
        button.Fill();
        Follow(vm => button.IsTooDear = vm.IsTooDear);
    }

    public PillowColor Color { set => button.Color = value; }

    public override void Setup(PackageVM viewModel)
    {
        base.Setup(viewModel);
        button.Price = viewModel.Price;
    }
}
