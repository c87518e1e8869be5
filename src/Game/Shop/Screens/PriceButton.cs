namespace Brindlefog;

/// <summary>Says what a package costs, and whether the player has as much.</summary>
public sealed class PriceButton : View<PackageVM>
{
    readonly PillowButton button;

    /// <param name="clicked">Buys it.</param>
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
