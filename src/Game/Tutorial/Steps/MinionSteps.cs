namespace Brindlefog;

/// <summary>The player drags a minion into the squad. Meanwhile none can be dragged out of it, and details can't be opened.</summary>
sealed class DragAvatarTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Game.Features.Avatars.HasRaidReserves && Game.Views.IsOnStack(Game.Map.Trainer);

    protected override void onPrepare()
    {
        var squad = Game.SquadSetup;
        ChangeWhileShown(() => squad.IsShowDetailsEnabled = squad.IsSquadDragEnabled = false, () => squad.IsShowDetailsEnabled = squad.IsSquadDragEnabled = true);
        var before = squad.SquadViewModels.Count;
        Watch(squad, nameof(squad.SquadViewModels), () =>
        {
            if (squad.SquadViewModels.Count > before)
                Complete();
        });
    }
}

/// <summary>The player drags an artefact into the first slot.</summary>
sealed class DragArtefactTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone =>
        Game.FirstArtefactSlot is { LockType: ArtefactSlot.Type.Unlocked, ArtefactViewModel: null } && Game.Features.Artefacts.ArtefactCount > 0;

    protected override void onPrepare() => Watch(Game.FirstArtefactSlot, nameof(AvatarArtefactSlotView.VM.ArtefactViewModel), Complete);
}

/// <summary>Starts when a minion has evolved for the first time and can learn a skill.</summary>
sealed class OpenAvatarSpecialsTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => Game.OpenAvatar is not null;

    protected override void onWait()
    {
        Tutorial.OnMinionEvolution += Activate;
        RunWhenDone(() => Tutorial.OnMinionEvolution -= Activate);
    }

    protected override void onComplete() => Game.OpenAvatar?.ShowSpecials();
}

/// <summary>The player chooses one of two skills.</summary>
sealed class SelectAvatarSpecialTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Game.Views.GetTop() is SpecialSelectionPopupView.VM;

    protected override void onPrepare()
    {
        var specials = Game.OpenAvatar!.Avatar.EvolutionSpecial;
        Watch(specials, nameof(specials.EvolutionSpecial1AtCurrentLevel), Complete);
        Watch(specials, nameof(specials.EvolutionSpecial2AtCurrentLevel), Complete);
    }
}
