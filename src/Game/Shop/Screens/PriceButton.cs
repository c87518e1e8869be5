namespace Brindlefog;

/// <summary>Says what a package costs, and buys it.</summary>
public sealed class PriceButton : PillowButton
{
    public PriceButton(PillowColor color, float textSize, Action clicked) : base(color, clicked: clicked)
    {
        HasPriceBeside = true;
        PriceSize = textSize;
        Sound = ButtonSFX.SoundType.Purchase;
    }
}
