/*
 * Maps the step names in the configuration to functions that build the view model of a step.
 * TutorialUI.VM calls Create for each step while it is being constructed, long before most steps
 * are shown, so a factory must not read the state of the screens itself; it passes the screens on,
 * and the view model reads them when its step runs. Create finds the factory by the step's
 * StepClass. An entry either constructs a class of its own, for steps that watch, reward or
 * restrict something, or uses Click, which wraps a plain action in the shared
 * ClickTutorialStepUIVM.
 */
namespace Brindlefog;

/// <summary>Creates the steps by the names that the configuration uses.</summary>
public static class TutorialSteps
{
    /// <summary>
    /// Keys must equal StepClass exactly, including case. A repeated key would not throw: the later
    /// entry would silently replace the earlier one. Several names may share a class, as QuitBattle
    /// and LoseGerkin do. The predicates on the Open entries for buildings decide whether a lesson
    /// starts or is recorded as learned: OpenReplicator needs a shard the player hasn't received,
    /// because GetMissingMinion can't hand one out otherwise. OpenTavern also has a prepare action,
    /// which creates a mission from idle minions after the battle is left and before the map goes
    /// to the tavern, so it relies on the predicate having found at least one.
    /// </summary>
    static readonly Dictionary<string, Func<TutorialStep, TutorialScreens, TutorialStepUIViewModel>> factories = new()
    {
        ["TutorialText"] = Click(_ => { }),
        ["CloseView"] = Click(screens => screens.Views.CloseTop()),

        ["OpenRaid"] = Click(screens => screens.Map.GoToRaids()),
        ["StartRaid"] = Click(screens => screens.Raid.StartBattle()),
        ["StartBattle"] = (step, screens) => new StartBattleTutorialStepUIVM(step, screens),
        ["WatchBattle"] = (step, screens) => new WatchBattleTutorialStepUIVM(step, screens),
        ["ContinueBattle"] = Click(screens => screens.Raid.CurrentBattleResult?.Continue()),
        ["QuitBattle"] = (step, screens) => new QuitBattleTutorialStepUIVM(step, screens),
        ["WatchGerkinLose"] = (step, screens) => new WatchGerkinLoseTutorialStepUIVM(step, screens),
        ["LoseGerkin"] = (step, screens) => new QuitBattleTutorialStepUIVM(step, screens),
        ["WatchGerkinWin"] = (step, screens) => new WatchGerkinWinTutorialStepUIVM(step, screens),

        ["DragBattleAvatar"] = (step, screens) => new DragBattleAvatarTutorialStepUIVM(step, screens),
        ["OpenAvatarDetails"] = (step, screens) => new OpenAvatarDetailsTutorialStepUIVM(step, screens),
        ["SelectAvatarBehaviour"] = (step, screens) => new SelectAvatarBehaviourTutorialStepUIVM(step, screens),
        ["UnlockedTraps"] = (step, screens) => new UnlockedTrapsTutorialStepUIVM(step, screens),
        ["OpenTraps"] = Click(screens => screens.CurrentBattle?.IsTrapShelfVisible = true, screens => screens.CurrentBattle is { IsBattleStarted: false }),
        ["DragBattleTrap"] = (step, screens) => new DragBattleTrapTutorialStepUIVM(step, screens),
        ["OpenTrapDetails"] = (step, screens) => new OpenTrapDetailsTutorialStepUIVM(step, screens),

        ["OpenTrainer"] = Click(screens => screens.Map.GoToAvatars()),
        ["DragAvatar"] = (step, screens) => new DragAvatarTutorialStepUIVM(step, screens),
        ["OpenTrainerDetails"] = Click(screens => screens.TutorialAvatarDetails.Open()),
        ["UpgradeAvatarHealth"] = Click(screens => screens.TutorialAvatarDetails.StatViewModel.HealthUpgradeViewModel.UpgradeButtonViewModel.Click()),
        ["UpgradeAvatarAttack"] = Click(screens => screens.TutorialAvatarDetails.StatViewModel.AttackUpgradeViewModel.UpgradeButtonViewModel.Click()),
        ["UpgradeAvatarSpecial"] = Click(screens => screens.TutorialAvatarDetails.StatViewModel.SkillViewModel.UpgradeButtonViewModel.Click()),
        ["OpenAvatarArtefacts"] = Click(screens => screens.TutorialAvatarDetails.ShowArtefacts()),
        ["PurchaseArtefactSlot"] = Click(screens => screens.FirstArtefactSlot.UnlockButtonViewModel.Click()),
        ["DragArtefact"] = (step, screens) => new DragArtefactTutorialStepUIVM(step, screens),
        ["OpenAvatarSpecials"] = (step, screens) => new OpenAvatarSpecialsTutorialStepUIVM(step, screens),
        ["RewardRunes"] = (step, screens) => new RewardRunesTutorialStepUIVM(step, screens),
        ["OpenSpecialSlot"] = Click(screens => screens.OpenFreeSpecialSlot()),
        ["SelectAvatarSpecial"] = (step, screens) => new SelectAvatarSpecialTutorialStepUIVM(step, screens),
        ["ExplainSecondSpecial"] = Click(_ => { }),

        ["GetReward"] = (step, screens) => new GetRewardTutorialStepUIVM(step, screens),
        ["GetMissingMinion"] = (step, screens) => new GetMissingMinionTutorialStepUIVM(step, screens),

        ["OpenShop"] = Click(screens => screens.Map.GoToStore()),
        ["OpenShopAvatarTab"] = Click(screens => screens.Map.Shop.ShowAvatarTab(show: true)),
        ["PurchasePack"] = Click(screens => screens.Map.Shop.PurchaseFakeAvatarPack()),
        ["OpenShopArtefactTab"] = Click(screens => screens.Map.Shop.ShowArtefactTab(show: true)),
        ["PurchaseArtefact"] = Click(screens => screens.Map.Shop.PurchaseArtefactPack()),

        ["OpenSpinWheel"] = (step, screens) => new OpenBuildingTutorialStepUIVM(step, screens, MapBuilding.DailySpin, _ => true),
        ["CollectSpin"] = (step, screens) => new CollectSpinTutorialStepUIVM(step, screens),
        ["StartSpin"] = (step, screens) => new StartSpinTutorialStepUIVM(step, screens),

        ["OpenReplicator"] = (step, screens) => new OpenBuildingTutorialStepUIVM(step, screens, MapBuilding.Replicator,
            screens => screens.Features.Avatars.NextUnreceivedShardId is not null),
        ["OpenReplicatorSlot"] = Click(screens => screens.Map.Replicator.OpenSlot(0)),
        ["AssignReplicatorMinion"] = (step, screens) => new AssignReplicatorMinionTutorialStepUIVM(step, screens),
        ["AddReplicatorCards"] = Click(screens => screens.CurrentReplicatorSlot?.IncreaseSpendAmount(), screens => screens.CurrentReplicatorSlot is not null),
        ["StartReplicator"] = Click(screens => screens.CurrentReplicatorSlot?.Replicate(), screens => screens.CurrentReplicatorSlot is not null),

        ["OpenTavern"] = (step, screens) => new OpenBuildingTutorialStepUIVM(step, screens, MapBuilding.Tavern,
            screens => screens.IdleMinions.Any(),
            screens => screens.Map.Tavern.GenerateFulfillableMission(screens.IdleMinions)),
        ["OpenTavernMission"] = Click(screens => screens.Map.Tavern.NavigateToSlot(0)),
        ["AssignTavernMinion"] = (step, screens) => new AssignTavernMinionTutorialStepUIVM(step, screens),
        ["StartTavernMission"] = Click(screens => screens.CurrentTavernSlot?.TryStartMission(), screens => screens.CurrentTavernSlot is not null),
        ["CheckGroupAssignment"] = (step, screens) => new CheckGroupAssignmentTutorialStepUIVM(step, screens),
        ["EndTavernMission"] = Click(screens => screens.Features.Tavern.Missions[0].Finish()),
        ["CollectTavernMission"] = Click(screens => screens.CollectTavernMission()),

        ["OpenReset"] = (step, screens) => new OpenResetTutorialStepUIVM(step, screens),
        ["PerformReset"] = Click(screens => screens.Map.Altar.PerformReset()),
    };

    /// <summary>
    /// The StepClass values that Create accepts, as a live view of the table's keys and not a copy.
    /// A step with another name gets no view model, and TutorialUI.VM leaves it out.
    /// </summary>
    public static IReadOnlyCollection<string> Names => factories.Keys;

    /// <summary>Null if there is no step of this name.</summary>
    public static TutorialStepUIViewModel? Create(TutorialStep step, TutorialScreens screens) =>
        factories.TryGetValue(step.Config.StepClass, out var create) ? create(step, screens) : null;

    /// <summary>
    /// Returns a factory and runs neither delegate here. Both are called later with the screens of
    /// the step: canBeDone whenever CanBeDone is read, click in onComplete. For StartReplicator,
    /// CurrentReplicatorSlot is therefore looked up at the click, not when the step is created.
    /// Without canBeDone the step always counts as possible, so the action has to cope with a
    /// missing target itself, as ContinueBattle does with its null check. An empty action suits
    /// steps that only show text.
    /// </summary>
    static Func<TutorialStep, TutorialScreens, TutorialStepUIViewModel> Click(Action<TutorialScreens> click, Predicate<TutorialScreens>? canBeDone = null) =>
        (step, screens) => new ClickTutorialStepUIVM(step, screens, click, canBeDone);
}
