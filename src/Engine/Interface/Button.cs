namespace Engine;

/// <summary>Clicks when it is released where it was pressed, or with Enter or Space while it has the focus.</summary>
public abstract class Button : Control
{
    protected Button() => Pointer.Click = _ => Click();

    /// <summary>What it does.</summary>
    public Action? Clicked { get; set; }

    /// <summary>Whether Enter and Space press it also while nothing has the focus: the way on from its screen.</summary>
    public bool IsDefault { get; set; }

    /// <summary>Does what a click does, if the button is enabled.</summary>
    public void Click()
    {
        if (IsEnabled)
            OnClick();
    }

    public override bool OnKey(KeyDown key)
    {
        if (key.Key is not (Key.Enter or Key.Space))
            return false;
        if (!key.IsRepeat)
            Click();
        return true;
    }

    protected virtual void OnClick() => Clicked?.Invoke();
}
