namespace Engine;

/// <summary>A button that is on or off. See <see cref="ToggleGroup"/> for toggles that exclude each other.</summary>
public abstract class Toggle : Button
{
    bool isOn;

    /// <summary>Called when the value changes, except by <see cref="SetWithoutNotify"/>.</summary>
    public Action<bool>? Changed { get; set; }

    public bool IsOn { get => isOn; set => Set(value, notify: true); }

    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Remove(this);
            field = value;
            value?.Add(this);
        }
    }

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    public void SetWithoutNotify(bool value) => Set(value, notify: false);

    protected override void OnClick()
    {
        if (!isOn || Group is not { KeepsOneOn: true })
            IsOn = !isOn;
        base.OnClick();
    }

    internal void Set(bool value, bool notify)
    {
        if (isOn == value)
            return;
        isOn = value;
        if (value)
            Group?.SwitchOthersOff(this, notify);
        NotifyStateChanged();
        if (notify)
            Changed?.Invoke(value);
    }
}
