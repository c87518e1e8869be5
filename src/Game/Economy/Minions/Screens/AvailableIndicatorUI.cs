namespace Brindlefog;

/// <summary>Chains the card of a minion that is busy elsewhere, with the signs of its work on the chain.</summary>
public sealed class AvailableIndicatorUI : View<AvailableIndicatorUI.VM>
{
    /// <param name="card">On which the chain hangs.</param>
    public AvailableIndicatorUI(MinionCard card) => Follow(vm => card.Work = SignsOf(
        (vm.IsMissionVisible, "away-tavern"), (vm.IsReplicatorVisible, "away-replicator"), (vm.IsBuildingVisible, "away-dungeon")));

    static string[] SignsOf(params ReadOnlySpan<(bool IsShown, string Sign)> signs)
    {
        var shown = new List<string>();
        foreach (var (isShown, sign) in signs)
            if (isShown)
                shown.Add(sign);
        return [.. shown];
    }

    public sealed class VM : ViewModel
    {
        /// <param name="avatar">Whose card it is.</param>
        /// <param name="isAtHome">Whether its work is where the card is shown: that needs no chain.</param>
        public VM(IAvatar avatar, bool isAtHome = false)
        {
            if (isAtHome)
                return;
            follow(avatar, its => IsMissionVisible = its.IsOnAMission);
            follow(avatar, its => IsReplicatorVisible = its.IsOnReplication);
            follow(avatar, its => IsBuildingVisible = its.IsInDungeonBuilding);
        }

        public bool IsMissionVisible { get; private set => setProperty(ref field, value); }

        public bool IsReplicatorVisible { get; private set => setProperty(ref field, value); }

        public bool IsBuildingVisible { get; private set => setProperty(ref field, value); }
    }
}
