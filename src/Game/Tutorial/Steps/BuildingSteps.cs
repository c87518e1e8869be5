namespace Brindlefog;

/// <summary>Leads to a building that a won fight has just unlocked. Outside a fight, the lesson counts as learned.</summary>
/// <param name="canTeach">Whether there is anything to show.</param>
/// <param name="prepare">Creates something to show.</param>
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

/// <summary>Leads to the altar once it is unlocked. Players who have already used it skip this lesson.</summary>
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

/// <summary>The player drags the only minion on offer into the chamber.</summary>
sealed class AssignReplicatorMinionTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Game.CurrentReplicatorSlot is { SelectedAvatar: null };

    protected override void onPrepare()
    {
        var slot = Game.CurrentReplicatorSlot!;
        var minions = Game.Features.Avatars.AllAvatars;
        ChangeWhileShown(() => slot.Picker.ShowOnly(minions[^1]), () => slot.Picker.ShowOnly(null));
        Watch(slot, nameof(slot.SelectedAvatar), () =>
        {
            if (slot.SelectedAvatar is not null)
                Complete();
        });
    }
}

/// <summary>The player drags a minion onto the chair.</summary>
sealed class AssignTavernMinionTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Game.CurrentTavernSlot is { IsStartButtonEnabled: false, FilteredMinionsVMs.Count: > 0 };

    protected override void onPrepare()
    {
        var mission = Game.CurrentTavernSlot!;
        ChangeWhileShown(() => mission.SetShowDetails(false), () => mission.SetShowDetails(true));
        Watch(mission, nameof(mission.IsStartButtonEnabled), () =>
        {
            if (mission.IsStartButtonEnabled)
                Complete();
        });
    }
}

/// <summary>Confirms that a minion leaves its squad for the mission. Skipped if none does.</summary>
sealed class CheckGroupAssignmentTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => Game.Views.GetTop() is TavernRemoveFromSquadDialog.VM;

    protected override void onComplete() => Game.CloseGroupAssignmentPopup();
}
