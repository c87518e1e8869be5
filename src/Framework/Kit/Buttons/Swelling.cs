namespace Brindlefog.Framework;

/// <summary>How a control moves that is nothing but a picture: it has no face that could sink.</summary>
public static class Swelling
{
    /// <summary>The picture grows under the pointer and gives way to a press. To be called when the look of the control has changed.</summary>
    /// <param name="control">What is pressed.</param>
    /// <param name="picture">The control itself, or what stands on it.</param>
    /// <param name="hovered">How large it becomes under the pointer.</param>
    public static void Swell(this Control control, Node picture, float hovered = 1.04f)
    {
        if (control.IsActive)
            picture.ScaleTo(control.IsPressed ? .97f : control.IsHovered || control.IsFocused ? hovered : 1, .12, Ease.OutQuad).InRealTime();
    }
}
