namespace Brindlefog;

/// <summary>Shows the price of a package, and whether the player can pay it.</summary>
public sealed class PriceButton : View<PackageVM>
{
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
        base.Setup(viewModel);
        button.Price = viewModel.Price;
    }
}
