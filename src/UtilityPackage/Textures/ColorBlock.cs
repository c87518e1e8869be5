/*
 * On each update, writes the colour for the button's current state into the tint of the images
 * directly below it, so a tint set elsewhere doesn't last.
 */
namespace Brindlefog.Utilities;

/// <summary>Tints the images on its parent, a button, depending on the button's state.</summary>
public sealed class ColorBlock : Behaviour
{
    public SKColor Normal { get; set; } = SKColors.White;

    public SKColor Highlighted { get; set; } = SKColors.White;

    public SKColor Pressed { get; set; } = new(200, 200, 200);

    public SKColor Selected { get; set; } = SKColors.White;

    public SKColor Disabled { get; set; } = new(200, 200, 200, 128);

    /// <summary>
    /// The first match wins: a button that is both pressed and hovered gets Pressed, and a disabled
    /// one gets Disabled whatever else holds.
    /// </summary>
    public SKColor Current => Target is not Button button ? Normal
        : !button.IsEnabled ? Disabled
        : button.IsPressed ? Pressed
        : button.IsHovered ? Highlighted
        : button.IsFocused ? Selected
        : Normal;

    protected override void OnUpdate()
    {
        for (var i = 0; i < Target.Children.Count; i++)
            if (Target.Children[i] is Image image)
                image.Tint = Current;
    }
}
