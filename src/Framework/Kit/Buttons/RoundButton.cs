/*
 * Builds the button from two parts: a disc that OnDraw paints from the current press and hover
 * amounts, and an icon that is a child of Face and follows the enabled state through its own
 * alpha.
 */
namespace Brindlefog.Framework;

/// <summary>A round button with an icon, such as close, back or settings.</summary>
public class RoundButton : KitButton
{
    /// <summary>Widths. The height is 8 more.</summary>
    public const float Small = 76, Medium = 88, Large = 96;

    readonly Icon icon;

    public RoundButton(ButtonColor color, string icon, Action? clicked = null, float width = Medium) : base(color, clicked)
    {
        Size = new(width, width + 8);
        // Grows with the width but not below the minimum: Medium asks for .56 * 88 = 49.28.
        Face.Add(this.icon = new Icon(icon, MathF.Max(Metrics.MinIconSize, .56f * width)));
    }

    /// <summary>Rotation of the icon in degrees, counter-clockwise.</summary>
    public float IconRotation { get => icon.Rotation; set => icon.Rotation = value; }

    public static RoundButton Close(Action? clicked = null, float width = Medium) =>
        new(ButtonColor.Red, "close", clicked, width) { Sound = ButtonSFX.SoundType.Close };

    public static RoundButton Back(Action? clicked = null, float width = Large) =>
        new(ButtonColor.Gold, "back", clicked, width) { Sound = ButtonSFX.SoundType.Close };

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // The icon isn't part of what OnDraw paints, so it is dimmed separately.
        icon.Alpha = IsEnabled ? 1 : .6f;
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        ButtonPainter.PaintRound(context.Canvas, Size, Color, PressAnimation.PressAmount, PressAnimation.HoverAmount, IsEnabled);
    }
}
