/*
 * Draws a round filter button of fixed size whose look follows the toggle state. A state change
 * updates the press animation and the icon's opacity, and OnDraw then picks rim and face from IsOn
 * and the hover amount. ScaleIcon is handed to the animation as a callback and shrinks the icon by
 * up to 8 percent.
 */
namespace Brindlefog.Framework;

/// <summary>A round icon that switches a filter on and off. While off it is pale and has no rim.</summary>
public sealed class FilterToggle : Toggle
{
    const float Diameter = 76;

    readonly PressAnimation pressAnimation;
    readonly Icon icon;

    /// <param name="clicked">Called after the toggle has changed.</param>
    public FilterToggle(string icon, Action? clicked = null)
    {
        pressAnimation = new(this, ScaleIcon);
        Size = new(Diameter);
        Add(this.icon = new Icon(icon, 58));
        SetWithoutNotify(true);
        Clicked = clicked;
    }

    protected override void OnClick()
    {
        // Chosen before the base call, so a click on a toggle that is on plays the Close sound.
        ButtonSFX.Play(IsOn ? ButtonSFX.SoundType.Close : ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged()
    {
        pressAnimation.Update();
        icon.Alpha = IsOn ? 1 : .4f;
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size, IsOn ? 1 : .7f);
        var canvas = context.Canvas;
        var face = Palette.Ground.Lerp(Palette.PanelEdge, .4f * pressAnimation.HoverAmount);
        if (IsOn)
        {
            canvas.DrawOutlinedBox(3, 3, Diameter - 6, Diameter - 6, Diameter / 2 - 3, Palette.Rim.Lerp(Palette.SecondaryText, .3f * pressAnimation.HoverAmount));
            // Radius 28 inside the rim's 35 leaves a ring 7 wide.
            canvas.DrawBox(10, 10, Diameter - 20, Diameter - 20, Diameter / 2 - 10, face);
        }
        else
        {
            canvas.DrawBox(6, 6, Diameter - 12, Diameter - 12, Diameter / 2 - 6, face);
        }
    }

    void ScaleIcon() => icon.Scale = new(1 - .08f * pressAnimation.PressAmount);
}
