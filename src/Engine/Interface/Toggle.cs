namespace Engine;

/// <summary>On or off. In a group one stays on, and clicking the lit one changes nothing.</summary>
public abstract class Toggle : Button
{
    bool isOn;

    /// <summary>Told when the value changes, by the player or by setting <see cref="IsOn"/>.</summary>
    public Action<bool>? Changed { get; set; }

    public bool IsOn { get => isOn; set => Set(value, tell: true); }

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

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetSilently(bool value) => Set(value, tell: false);

    protected override void OnClick()
    {
        if (!isOn || Group is not { KeepsOneOn: true })
            IsOn = !isOn;
        base.OnClick();
    }

    internal void Set(bool value, bool tell)
    {
        if (isOn == value)
            return;
        isOn = value;
        if (value)
            Group?.SwitchOthersOff(this, tell);
        RefreshLook();
        if (tell)
            Changed?.Invoke(value);
    }
}
