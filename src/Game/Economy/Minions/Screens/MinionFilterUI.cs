namespace Brindlefog;

/// <summary>The filter of a list of minions: three types, five factions, and the sort order.</summary>
public sealed partial class MinionFilterUI : View<MinionFilterUI.VM>
{
    static readonly AvatarType[] types = [AvatarType.Melee, AvatarType.Ranged, AvatarType.Tank];
    static readonly AvatarFaction[] factions =
        [AvatarFaction.Greenskins, AvatarFaction.Demons, AvatarFaction.Beasts, AvatarFaction.Elementals, AvatarFaction.Undead];

    readonly Row order;
    readonly ChoiceBox sortDropdown;

    public MinionFilterUI()
    {
        var typeToggles = types.Select(type => new FilterToggle(Icon.NameOf(type), () => ViewModel.ToggleAvatarType(type))).ToArray();
        var factionToggles = factions.Select(faction => new FilterToggle(Icon.NameOf(faction), () => ViewModel.ToggleAvatarFaction(faction))).ToArray();
        Children =
        [
            new WrappingRow(24)
            {
                Children =
                [
                    new Row(6) { Children = typeToggles },
                    new Row(6) { Children = factionToggles },
                    (order = new Row(24) { Children = [sortDropdown = new ChoiceBox(changed: index => ViewModel.ToggleSortType(index)) { Width = 290 }] }),
                ],
            },
        ];
        Observe(vm =>
        {
            for (var i = 0; i < types.Length; i++)
                typeToggles[i].SetWithoutNotify(vm.ShownTypes.HasFlag(types[i]));
        });
        Observe(vm =>
        {
            for (var i = 0; i < factions.Length; i++)
                factionToggles[i].SetWithoutNotify(vm.ShownFactions.HasFlag(factions[i]));
        });
        Observe(vm => sortDropdown.Options = vm.SortTypes);
        Observe(vm => sortDropdown.SetWithoutNotify(vm.SelectionIndex));
        Binding.Register(nameof(VM.AvatarType), NotifyChanged).Register(nameof(VM.AvatarFaction), NotifyChanged).Register(nameof(VM.SortType), NotifyChanged);
    }

    /// <summary>Called when the player has changed the filter or the order, so that the list can scroll to its top.</summary>
    public Action? Changed { get; set; }

    /// <summary>Placed beside the sort order, on the same line.</summary>
    public Node TrailingNode { init => order.Add(value); }

    void NotifyChanged() => Changed?.Invoke();
}
