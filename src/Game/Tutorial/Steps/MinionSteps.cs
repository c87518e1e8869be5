namespace Brindlefog;

/// <summary>The player drags a minion into the squad. Meanwhile none can be dragged out of it, and details can't be opened.</summary>
sealed class DragAvatarTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Screens.Features.Avatars.HasRaidReserves && Screens.Views.IsOnStack(Screens.Map.Trainer);

    protected override void onPrepare()
    {
        var squad = Screens.SquadSetup;
        ChangeWhileShown(() => squad.IsShowDetailsEnabled = squad.IsSquadDragEnabled = false, () => squad.IsShowDetailsEnabled = squad.IsSquadDragEnabled = true);
        // The player's filter may hide all minions that can be dragged.
        if (!squad.RosterViewModels.Any(card => card.CanDrag))
            (squad.MinionFilterVM.AvatarType, squad.MinionFilterVM.AvatarFaction) = (AvatarType.All, AvatarFaction.All);
        var previousCount = squad.SquadViewModels.Count;
        Watch(squad, nameof(squad.SquadViewModels), () =>
        {
            if (squad.SquadViewModels.Count > previousCount)
                Complete();
        });
    }
}

/// <summary>The player drags an artefact into the first slot.</summary>
sealed class DragArtefactTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone =>
        Screens.FirstArtefactSlot is { LockType: ArtefactSlot.Type.Unlocked, ArtefactViewModel: null } && Screens.Features.Artefacts.ArtefactCount > 0;

    protected override void onPrepare() => Watch(Screens.FirstArtefactSlot, nameof(AvatarArtefactSlotView.VM.ArtefactViewModel), Complete);
}

/// <summary>Starts when a minion has evolved for the first time and can learn a skill.</summary>
sealed class OpenAvatarSpecialsTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => Screens.CurrentAvatarDetails is not null;

    protected override void onWatchForStart()
    {
        Tutorial.OnMinionEvolution += Activate;
        RunWhenDone(() => Tutorial.OnMinionEvolution -= Activate);
    }

    protected override void onComplete() => Screens.CurrentAvatarDetails?.ShowSpecials();
}

/// <summary>The player chooses one of two skills.</summary>
sealed class SelectAvatarSpecialTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Screens.Views.GetTop() is SpecialSelectionPopupView.VM;

    protected override void onPrepare()
    {
        var specials = Screens.CurrentAvatarDetails!.Avatar.EvolutionSpecial;
        Watch(specials, nameof(specials.EvolutionSpecial1AtCurrentLevel), Complete);
        Watch(specials, nameof(specials.EvolutionSpecial2AtCurrentLevel), Complete);
    }
}
