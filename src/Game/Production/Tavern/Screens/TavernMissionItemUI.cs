namespace Brindlefog;

/// <summary>A place on the board. Its note stays as long as the mission; the next one comes with the next.</summary>
public sealed partial class TavernMissionItemUI : View<TavernMissionItemUI.VM>
{
    MissionNote? note;

    public TavernMissionItemUI()
    {
        Size = MissionNote.Paper;
        Follow(vm => note?.Show(vm.Face));
        Follow(vm => note?.ShowProgress(vm.Face == Face.Active ? vm.SliderValue : 1));
        Follow(vm =>
        {
            if (vm.Face == Face.Active)
                note?.ShowTime(vm.TimerText);
        });
    }

    public override void Setup(VM viewModel)
    {
        if (note?.Id != viewModel.Mission.Id)
        {
            if (IsActive && FindAbove<TavernUI>() is { } room)
                note?.FlutterOff(room);
            else
                note?.Destroy();
            Add(note = new MissionNote(viewModel.Mission, () => ViewModel));
            if (IsActive)
                note.Drop();
        }
        base.Setup(viewModel);
    }

    /// <summary>Somebody comes in.</summary>
    /// <param name="isNew">Whether it is the player's first look at the board today.</param>
    public void Greet(bool isNew)
    {
        if (isNew)
            note?.Drop();
        else
            note?.Rock();
    }

    protected override bool TakesAllRoom => false;
}
