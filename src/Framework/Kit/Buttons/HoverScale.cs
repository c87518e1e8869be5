namespace Brindlefog.Framework;

/// <summary>Moves a control that is only a picture and has no face that could sink.</summary>
public static class HoverScale
{
    /// <summary>
    /// Enlarges the picture under the pointer and shrinks it while pressed. Call it when the look of the control has changed.
    /// </summary>
    /// <param name="picture">The control itself or a child of it.</param>
    /// <param name="hovered">Scale under the pointer.</param>
    public static void ScaleOnHover(this Control control, Node picture, float hovered = 1.04f)
    {
        if (control.IsActiveInTree)
            picture.ScaleTo(control.IsPressed ? .97f : control.IsHovered || control.IsFocused ? hovered : 1, .12, Ease.OutQuad).InRealTime();
    }
}
