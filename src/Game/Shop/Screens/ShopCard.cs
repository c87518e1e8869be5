/*
 * Combines a picture and a label into a button of the size of a minion card, so that it fits among
 * them, and adds a sound to the click.
 */
namespace Brindlefog;

/// <summary>The last card in a list of minions, which leads to the shop.</summary>
public sealed class ShopCard : Button
{
    public ShopCard(Action visit)
    {
        Size = Card.DefaultSize;
        Clicked = visit;
        // Ignores the pointer, so that hovering and clicking reach the card beneath.
        Add(new Image("shop/card") { PinnedTo = Anchors.Fill, Fit = PictureFit.Within, IgnoresPointer = true });
        Add(new DynamicFont(FontStyle.Button, LC.MAP_LABEL_SHOP)
        {
            FontSize = 38, Shrinks = true, MaxSize = new(180, 60), PinnedTo = Anchors.Bottom, Position = new(0, 10),
        });
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged() => this.ScaleOnHover(this);
}
