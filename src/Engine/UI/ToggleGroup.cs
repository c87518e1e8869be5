namespace Engine;

/// <summary>Toggles of which at most one is on. A toggle joins by its <see cref="Toggle.Group"/>.</summary>
public sealed class ToggleGroup
{
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the player can't switch off the one that is on.</summary>
    public bool KeepsOneOn { get; init; } = true;

    public Toggle? Selected => toggles.Find(toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOthersOff(toggle, notify: false);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle selected, bool notify)
    {
        for (var i = 0; i < toggles.Count; i++)
            if (toggles[i] != selected)
                toggles[i].Set(false, notify);
    }
}
