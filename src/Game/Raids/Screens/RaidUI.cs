namespace Brindlefog;

/// <summary>The road of a raid: where the squad stands, who waits ahead, and the stage to fight now.</summary>
public abstract class RaidUI<TVM> : View<TVM> where TVM : RaidVM
{
    readonly RaidStageUI currentStage = new();
    readonly RaidRoad road;
    readonly RaidScenery scenery;
    readonly ProgressBar progress = new() { Size = new(640, 56), TextSize = 28 };

    /// <param name="onLand">What else stands on the land, behind everybody.</param>
    protected RaidUI(params Node[] onLand)
    {
        var portal = new PortalButton(() => ViewModel.ShowUsePortalView()).At(24, 500);
        var head = new TopBar(back: () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false, IsBelowPurse = true };
        road = new RaidRoad([.. onLand, portal]) { EndPressed = () => ViewModel.LookForMore() };
        currentStage.Fill();
        scenery = new RaidScenery(road, new Node { Children = [currentStage] });
        Children = [scenery, head, progress.At(160, 122)];
        Follow(vm => head.Title = Localizer.L(vm.Name));
        Follow(vm => portal.Active = vm.IsPortalButtonVisible);
        Follow(vm => portal.Balance = vm.PortalText);
        Follow(vm => road.Done = vm.PrevStagesVisible);
        Follow(vm => road.ShowSquad(vm.SquadIndex, vm.Squad));
        Follow(vm =>
        {
            currentStage.Setup(vm.CurrentRaidStageViewModel);
            ShowRoad(vm);
            ShowProgress(vm);
        });
        Follow(vm =>
        {
            currentStage.Active = !vm.IsRaidFinished;
            road.IsFinished = vm.IsRaidFinished;
            ShowProgress(vm);
        });
    }

    /// <summary>The current stage is told of last.</summary>
    void ShowRoad(TVM raid)
    {
        scenery.Background = raid.Background;
        road.ShowStages([raid.CurrentRaidStageViewModel, .. raid.NextRaidStageViewModels]);
    }

    void ShowProgress(TVM raid)
    {
        (progress.Fraction, progress.Text) = (raid.CurrentProgress, raid.ProgressText);
        // On a long road the first steps are no progress yet.
        progress.IsVisible = raid.Raid.MaxProgress >= .01f;
    }
}
