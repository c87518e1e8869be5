namespace Brindlefog;

/// <summary>Creates the steps by the names that the configuration uses.</summary>
public static class TutorialSteps
{
    static readonly Dictionary<string, Func<TutorialStep, TutorialScreens, TutorialStepUIViewModel>> all = new()
    {
        ["TutorialText"] = Click(_ => { }),
        ["CloseView"] = Click(game => game.Views.CloseTop()),

        ["OpenRaid"] = Click(game => game.Map.GoToRaids()),
        ["StartRaid"] = Click(game => game.Raid.StartBattle()),
        ["StartBattle"] = (step, game) => new StartBattleTutorialStepUIVM(step, game),
        ["WatchBattle"] = (step, game) => new WatchBattleTutorialStepUIVM(step, game),
        ["ContinueBattle"] = Click(game => game.Raid.CurrentBattleResult?.Continue()),
        ["QuitBattle"] = (step, game) => new QuitBattleTutorialStepUIVM(step, game),
        ["WatchGerkinLose"] = (step, game) => new WatchGerkinLoseTutorialStepUIVM(step, game),
        ["LoseGerkin"] = (step, game) => new QuitBattleTutorialStepUIVM(step, game),
        ["WatchGerkinWin"] = (step, game) => new WatchGerkinWinTutorialStepUIVM(step, game),

        ["DragBattleAvatar"] = (step, game) => new DragBattleAvatarTutorialStepUIVM(step, game),
        ["OpenAvatarDetails"] = (step, game) => new OpenAvatarDetailsTutorialStepUIVM(step, game),
        ["SelectAvatarBehaviour"] = (step, game) => new SelectAvatarBehaviourTutorialStepUIVM(step, game),
        ["UnlockedTraps"] = (step, game) => new UnlockedTrapsTutorialStepUIVM(step, game),
        ["OpenTraps"] = Click(game => game.CurrentBattle?.IsTrapShelfVisible = true, game => game.CurrentBattle is { IsBattleStarted: false }),
        ["DragBattleTrap"] = (step, game) => new DragBattleTrapTutorialStepUIVM(step, game),
        ["OpenTrapDetails"] = (step, game) => new OpenTrapDetailsTutorialStepUIVM(step, game),

        ["OpenTrainer"] = Click(game => game.Map.GoToAvatars()),
        ["DragAvatar"] = (step, game) => new DragAvatarTutorialStepUIVM(step, game),
        ["OpenTrainerDetails"] = Click(game => game.TutorialAvatarDetails.Open()),
        ["UpgradeAvatarHealth"] = Click(game => game.TutorialAvatarDetails.StatViewModel.HealthUpgradeViewModel.UpgradeButtonViewModel.Click()),
        ["UpgradeAvatarAttack"] = Click(game => game.TutorialAvatarDetails.StatViewModel.AttackUpgradeViewModel.UpgradeButtonViewModel.Click()),
        ["UpgradeAvatarSpecial"] = Click(game => game.TutorialAvatarDetails.StatViewModel.SkillViewModel.UpgradeButtonViewModel.Click()),
        ["OpenAvatarArtefacts"] = Click(game => game.TutorialAvatarDetails.ShowArtefacts()),
        ["PurchaseArtefactSlot"] = Click(game => game.FirstArtefactSlot.UnlockButtonViewModel.Click()),
        ["DragArtefact"] = (step, game) => new DragArtefactTutorialStepUIVM(step, game),
        ["OpenAvatarSpecials"] = (step, game) => new OpenAvatarSpecialsTutorialStepUIVM(step, game),
        ["RewardRunes"] = (step, game) => new RewardRunesTutorialStepUIVM(step, game),
        ["OpenSpecialSlot"] = Click(game => game.OpenFreeSpecialSlot()),
        ["SelectAvatarSpecial"] = (step, game) => new SelectAvatarSpecialTutorialStepUIVM(step, game),
        ["ExplainSecondSpecial"] = Click(_ => { }),

        ["GetReward"] = (step, game) => new GetRewardTutorialStepUIVM(step, game),
        ["GetMissingMinion"] = (step, game) => new GetMissingMinionTutorialStepUIVM(step, game),

        ["OpenShop"] = Click(game => game.Map.GoToStore()),
        ["OpenShopAvatarTab"] = Click(game => game.Map.Shop.ShowAvatarTab(true)),
        ["PurchasePack"] = Click(game => game.Map.Shop.PurchaseFakeAvatarPack()),
        ["OpenShopArtefactTab"] = Click(game => game.Map.Shop.ShowArtefactTab(true)),
        ["PurchaseArtefact"] = Click(game => game.Map.Shop.PurchaseArtefactPack()),

        ["OpenSpinWheel"] = (step, game) => new OpenBuildingTutorialStepUIVM(step, game, MapBuilding.DailySpin, _ => true),
        ["CollectSpin"] = (step, game) => new CollectSpinTutorialStepUIVM(step, game),
        ["StartSpin"] = (step, game) => new StartSpinTutorialStepUIVM(step, game),

        ["OpenReplicator"] = (step, game) => new OpenBuildingTutorialStepUIVM(step, game, MapBuilding.Replicator,
            its => its.Features.Avatars.NextUnreceivedShardId is not null),
        ["OpenReplicatorSlot"] = Click(game => game.Map.Replicator.OpenSlot(0)),
        ["AssignReplicatorMinion"] = (step, game) => new AssignReplicatorMinionTutorialStepUIVM(step, game),
        ["AddReplicatorCards"] = Click(game => game.CurrentReplicatorSlot?.IncreaseSpendAmount(), game => game.CurrentReplicatorSlot is not null),
        ["StartReplicator"] = Click(game => game.CurrentReplicatorSlot?.Replicate(), game => game.CurrentReplicatorSlot is not null),

        ["OpenTavern"] = (step, game) => new OpenBuildingTutorialStepUIVM(step, game, MapBuilding.Tavern,
            its => its.IdleMinions.Any(),
            its => its.Map.Tavern.GenerateFulfillableMission(its.IdleMinions)),
        ["OpenTavernMission"] = Click(game => game.Map.Tavern.NavigateToSlot(0)),
        ["AssignTavernMinion"] = (step, game) => new AssignTavernMinionTutorialStepUIVM(step, game),
        ["StartTavernMission"] = Click(game => game.CurrentTavernSlot?.TryStartMission(), game => game.CurrentTavernSlot is not null),
        ["CheckGroupAssignment"] = (step, game) => new CheckGroupAssignmentTutorialStepUIVM(step, game),
        ["EndTavernMission"] = Click(game => game.Features.Tavern.Missions[0].Finish()),
        ["CollectTavernMission"] = Click(game => game.CollectTavernMission()),

        ["OpenReset"] = (step, game) => new OpenResetTutorialStepUIVM(step, game),
        ["PerformReset"] = Click(game => game.Map.Altar.PerformReset()),
    };

    public static IReadOnlyCollection<string> Names => all.Keys;

    /// <summary>Null if there is no step of this name.</summary>
    public static TutorialStepUIViewModel? Create(TutorialStep step, TutorialScreens game) =>
        all.TryGetValue(step.Config.StepClass, out var create) ? create(step, game) : null;

    static Func<TutorialStep, TutorialScreens, TutorialStepUIViewModel> Click(Action<TutorialScreens> click, Predicate<TutorialScreens>? canBeDone = null) =>
        (step, game) => new ClickTutorialStepUIVM(step, game, click, canBeDone);
}
