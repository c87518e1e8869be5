namespace Brindlefog;

/// <summary>The road of a raid: where the squad stands, who waits ahead, and the stage to fight now.</summary>
public abstract class RaidUI<TVM> : View<TVM> where TVM : RaidVM
{
    readonly RaidStageUI currentStage = new();
    readonly RaidRoad road;
    readonly ProgressBar progress = new() { Size = new(640, 56), TextSize = 28 };

    /// <param name="onLand">What else stands on the land, behind everybody.</param>
    protected RaidUI(params Node[] onLand)
    {
        var portal = new PortalButton(() => ViewModel.ShowUsePortalView()).At(24, 500);
        var head = new TopBar(back: () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false };
        road = new RaidRoad([.. onLand, portal]);
        currentStage.Fill();
        var scenery = new RaidScenery(road, new Node { Children = [currentStage] });
        Children = [scenery, head, progress.At(160, 122)];
        Follow(vm => head.Title = Localizer.L(vm.Name));
        Follow(vm => portal.Active = vm.IsPortalButtonVisible);
        Follow(vm => portal.Balance = vm.PortalText);
        Follow(vm => road.Done = vm.PrevStagesVisible);
        Follow(vm => road.ShowSquad(vm.SquadIndex, vm.Squad));
        Follow(vm =>
        {
            currentStage.Setup(vm.CurrentRaidStageViewModel);
            scenery.Background = vm.Background;
            ShowProgress(vm);
        });
        Follow(vm =>
        {
            currentStage.Active = !vm.IsRaidFinished;
            road.IsFinished = vm.IsRaidFinished;
            ShowProgress(vm);
        });
        Follow(vm => road.ShowStages([vm.CurrentRaidStageViewModel, .. vm.NextRaidStageViewModels]));
    }

    void ShowProgress(TVM raid) => (progress.Fraction, progress.Text) = (raid.CurrentProgress, raid.ProgressText);
}
