namespace Brindlefog.Framework;

/// <summary>Scales controls that are only a picture, because they have no face that could sink.</summary>
public static class HoverScale
{
    /// <summary>
    /// Enlarges the picture under the pointer and shrinks it while pressed. Call it when the state of the control has changed.
    /// </summary>
    /// <param name="picture">The control itself or a child of it.</param>
    public static void ScaleOnHover(this Control control, Node picture, float hoveredScale = 1.04f)
    {
        if (control.IsActiveInTree)
            picture.ScaleTo(control.IsPressed ? .97f : control.IsHovered || control.IsFocused ? hoveredScale : 1, .12, Ease.OutQuad).InRealTime();
    }
}
