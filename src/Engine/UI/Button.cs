namespace Engine;

/// <summary>Clicked with the pointer, or with Enter or Space while it has the focus.</summary>
public abstract class Button : Control
{
    protected Button() => Pointer.Click = _ => Click();

    public Action? Clicked { get; set; }

    /// <summary>Whether Enter and Space also click it while no node has the focus.</summary>
    public bool IsDefault { get; set; }

    /// <summary>Does nothing while the button is disabled.</summary>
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
