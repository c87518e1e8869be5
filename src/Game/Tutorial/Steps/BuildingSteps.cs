namespace Brindlefog;

/// <summary>
/// A won fight has opened a building: the way leads there. Whoever was away in that moment has found it himself, so the lesson
/// counts as learned.
/// </summary>
/// <param name="canTeach">Whether there is anything to show.</param>
/// <param name="prepare">Makes something to show.</param>
sealed class OpenBuildingTutorialStepUIVM(
    TutorialStep step, TutorialScreens game, MapBuilding building, Predicate<TutorialScreens> canTeach, Action<TutorialScreens>? prepare = null)
    : TutorialStepUIViewModel(step, game)
{
    protected override void onWait()
    {
        WaitFor(Game.Map.MapUnlocks, $"Is{building}Unlocked", TryToActivate);
        TryToActivate();
    }

    protected override void onComplete()
    {
        Game.QuitBattle();
        prepare?.Invoke(Game);
        Game.Map.GoTo(building);
    }

    void TryToActivate()
    {
        if (!Game.Map.MapUnlocks.IsBuildingUnlocked(building))
            return;
        if (Game.Raid.CurrentBattle is not null && canTeach(Game))
            Activate();
        else
            Tutorial.ForceCompleteTutorial(Step.Index);
    }
}

/// <summary>The altar can be used, in a moment or since long ago. Who has used it knows it.</summary>
sealed class OpenResetTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override void onWait()
    {
        WaitFor(Game.Map.MapUnlocks, nameof(MapUnlocks.IsResetUnlocked), TryToActivate);
        TryToActivate();
    }

    protected override void onComplete()
    {
        Game.QuitBattle();
        Game.Map.GoToReset();
    }

    void TryToActivate()
    {
        if (Game.Features.Reset.TotalResets > 0)
            Tutorial.ForceCompleteTutorial(Step.Index);
        else if (Game.Map.MapUnlocks.IsResetUnlocked)
            Activate();
    }
}

/// <summary>The only minion on offer is dragged into the chamber.</summary>
sealed class AssignReplicatorMinionTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsByHand => true;

    protected override bool CanBeDone => Game.CurrentReplicatorSlot is { SelectedAvatar: null };

    protected override void onPrepare()
    {
        var slot = Game.CurrentReplicatorSlot!;
        var minions = Game.Features.Avatars.AllAvatars;
        Meanwhile(() => slot.Picker.ShowOnly(minions[^1]), () => slot.Picker.ShowOnly(null));
        Watch(slot, nameof(slot.SelectedAvatar), () =>
        {
            if (slot.SelectedAvatar is not null)
                Complete();
        });
    }
}

/// <summary>Somebody takes the chair.</summary>
sealed class AssignTavernMinionTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsByHand => true;

    protected override bool CanBeDone => Game.CurrentTavernSlot is { IsStartButtonEnabled: false, FilteredMinionsVMs.Count: > 0 };

    protected override void onPrepare()
    {
        var mission = Game.CurrentTavernSlot!;
        Meanwhile(() => mission.SetShowDetails(false), () => mission.SetShowDetails(true));
        Watch(mission, nameof(mission.IsStartButtonEnabled), () =>
        {
            if (mission.IsStartButtonEnabled)
                Complete();
        });
    }
}

/// <summary>A squad would lose somebody; the landlord asks first. Where no squad does there is no question.</summary>
sealed class CheckGroupAssignmentTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => Game.Views.GetTop() is TavernRemoveFromSquadDialog.VM;

    protected override void onComplete() => Game.CloseGroupAssignmentPopup();
}
