namespace Brindlefog;

/// <summary>The road of a raid: where the squad stands, who waits ahead, and the stage to fight now.</summary>
public abstract class RaidUI<TVM> : View<TVM> where TVM : RaidVM
{
    readonly RaidStageUI currentStage = new();

    protected RaidUI()
    {
        var head = new TopBar(back: () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop };
        var progress = new ProgressBar { PinnedTo = Anchors.TopLeft, Position = new(160, -122), Size = new(640, 56), TextSize = 28 };
        Children = [new NightSky(), currentStage, head, progress];
        Follow(vm => head.Title = Localizer.L(vm.Name));
        Follow(vm => currentStage.Setup(vm.CurrentRaidStageViewModel));
        Follow(vm =>
        {
            currentStage.Active = !vm.IsRaidFinished;
            (progress.Fraction, progress.Text, _) = (vm.CurrentProgress, vm.ProgressText, vm.CurrentRaidStageViewModel);
        });
    }
}
