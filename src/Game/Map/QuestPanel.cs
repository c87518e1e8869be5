namespace Brindlefog;

/// <summary>The button of the daily or weekly quests, which have no house. It is disabled while they are locked.</summary>
sealed class QuestPanel : View<MapBuildingButton.VM>
{
    public QuestPanel(string icon, string titleKey, float top)
    {
        PinnedTo = Anchors.TopLeft;
        Position = new(40, -top);
        var panel = new MapPanel(icon, titleKey, () => ViewModel.GoToBuilding());
        Children = [panel];
        Observe(vm => (panel.IsLocked, panel.IsEnabled) = (!vm.IsUnlocked, vm.IsUnlocked));
        Observe(vm => panel.HasAlert = vm.HasAlert && vm.IsUnlocked);
        Observe(vm => panel.Detail = vm.Detail);
    }

    protected override bool StretchesByDefault => false;
}
