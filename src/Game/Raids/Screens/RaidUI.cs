namespace Brindlefog;

/// <summary>The screen of a raid: the road with the squad and the enemies, and the current stage.</summary>
public abstract class RaidUI<TVM> : View<TVM> where TVM : RaidVM
{
    readonly RaidStageUI currentStage = new();
    readonly RaidRoad road;
    readonly RaidScenery scenery;
    readonly ProgressBar progress = new() { Size = new(640, 56), TextSize = 28 };

    /// <param name="behindFigures">Additional nodes, drawn behind all figures.</param>
    protected RaidUI(params Node[] behindFigures)
    {
        var portal = new PortalButton(() => ViewModel.ShowUsePortalView()).At(24, 500);
        var topBar = new TopBar(back: () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true };
        road = new RaidRoad([.. behindFigures, portal]) { EndPressed = () => ViewModel.OnRoadEndClicked() };
        currentStage.Fill();
        scenery = new RaidScenery(road, new Node { Children = [currentStage] });
        Children = [scenery, topBar, progress.At(160, 122)];
        Observe(vm => topBar.Title = Localizer.L(vm.Name));
        Observe(vm => portal.Active = vm.IsPortalButtonVisible);
        Observe(vm => portal.Balance = vm.PortalText);
        Observe(vm => road.WonStageCount = vm.PrevStagesVisible);
        Observe(vm => road.ShowSquad(vm.SquadIndex, vm.Squad));
        Observe(vm =>
        {
            currentStage.Setup(vm.CurrentRaidStageViewModel);
            ShowRoad(vm);
            ShowProgress(vm);
        });
        Observe(vm =>
        {
            currentStage.Active = !vm.IsRaidFinished;
            road.IsFinished = vm.IsRaidFinished;
            ShowProgress(vm);
        });
    }

    /// <summary>Called when the current stage changes, because the view model sets it last.</summary>
    void ShowRoad(TVM raid)
    {
        scenery.Background = raid.Background;
        road.ShowStages([raid.CurrentRaidStageViewModel, .. raid.NextRaidStageViewModels]);
    }

    void ShowProgress(TVM raid)
    {
        (progress.Fraction, progress.Text) = (raid.CurrentProgress, raid.ProgressText);
        // On a long road the first stages would show as 0 %.
        progress.IsVisible = raid.Raid.MaxProgress >= .01f;
    }
}
