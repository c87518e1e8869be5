namespace Brindlefog.Framework;

/// <summary>Disables a group of controls. It can save which of them are enabled and restore that.</summary>
[Obsolete("Disable the controls themselves, or let their parent pass the pointer.")]
public sealed class Selectables(IEnumerable<Control>? controls = null) : Behaviour
{
    List<Control>? selectables = controls?.ToList();
    Dictionary<Control, bool>? saved;

    public void SaveSelectionState() => saved = selectables?.ToDictionary(control => control, control => control.IsEnabled);

    public void ApplySelectionState()
    {
        foreach (var (control, isEnabled) in saved ?? [])
            control.IsEnabled = isEnabled;
    }

    public void DeactivateAll()
    {
        foreach (var control in selectables ?? [])
            control.IsEnabled = false;
    }

    protected override void OnCreated()
    {
        Log.Error($"Selectables is deprecated: {Target.Name}");
        selectables ??= [.. Target is Control own ? new[] { own } : [], .. Target.FindDescendants<Control>(onlyActive: true)];
    }
}
