namespace Brindlefog;

/// <summary>A place on the board. Each mission has its own note.</summary>
public sealed partial class TavernMissionItemUI : View<TavernMissionItemUI.VM>
{
    MissionNote? note;

    public TavernMissionItemUI()
    {
        Size = MissionNote.DesignSize;
        Observe(vm => note?.Show(vm.State));
        Observe(vm => note?.ShowProgress(vm.State == State.Active ? vm.SliderValue : 1));
        Observe(vm =>
        {
            if (vm.State == State.Active)
                note?.ShowTime(vm.TimerText);
        });
    }

    public override void Setup(VM viewModel)
    {
        if (note?.Id != viewModel.Mission.Id)
        {
            if (IsActiveInTree && FindAncestor<TavernUI>() is { } tavern)
                note?.FlutterOff(tavern);
            else
                note?.Destroy();
            Add(note = new MissionNote(viewModel.Mission, () => ViewModel));
            if (IsActiveInTree)
                note.Drop();
        }
        base.Setup(viewModel);
    }

    /// <summary>Call this when the tavern is shown.</summary>
    /// <param name="isArriving">Whether the player comes from the map, and not from the details of a mission.</param>
    public void PlayEntrance(bool isArriving)
    {
        if (isArriving)
            note?.Drop();
        else
            note?.Rock();
    }

    protected override bool StretchesByDefault => false;
}
