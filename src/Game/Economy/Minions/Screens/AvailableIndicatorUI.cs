namespace Brindlefog;

/// <summary>Puts a chain on the card of a minion that is busy elsewhere, with an icon for each kind of work.</summary>
public sealed class AvailableIndicatorUI : View<AvailableIndicatorUI.VM>
{
    public AvailableIndicatorUI(MinionCard card) => Observe(vm => card.BusyIcons = GetVisibleIcons(
        (vm.IsMissionVisible, "away-tavern"), (vm.IsReplicatorVisible, "away-replicator"), (vm.IsBuildingVisible, "away-dungeon")));

    static string[] GetVisibleIcons(params ReadOnlySpan<(bool IsVisible, string Name)> icons)
    {
        var visible = new List<string>();
        foreach (var (isVisible, name) in icons)
            if (isVisible)
                visible.Add(name);
        return [.. visible];
    }

    public sealed class VM : ViewModel
    {
        /// <param name="worksHere">Whether the card is shown where the minion works. Then there is no chain.</param>
        public VM(IAvatar avatar, bool worksHere = false)
        {
            if (worksHere)
                return;
            observe(avatar, its => IsMissionVisible = its.IsOnAMission);
            observe(avatar, its => IsReplicatorVisible = its.IsOnReplication);
            observe(avatar, its => IsBuildingVisible = its.IsInDungeonBuilding);
        }

        public bool IsMissionVisible { get; private set => setProperty(ref field, value); }

        public bool IsReplicatorVisible { get; private set => setProperty(ref field, value); }

        public bool IsBuildingVisible { get; private set => setProperty(ref field, value); }
    }
}
