namespace Brindlefog;

/// <summary>
/// Leads to a building that a won fight has just unlocked. If it was unlocked outside a fight, or there is nothing to show, the lesson
/// counts as learned.
/// </summary>
/// <param name="canTeach">Whether there is anything to show.</param>
/// <param name="prepare">Creates something to show.</param>
sealed class OpenBuildingTutorialStepUIVM(
    TutorialStep step, TutorialScreens screens, MapBuilding building, Predicate<TutorialScreens> canTeach, Action<TutorialScreens>? prepare = null)
    : TutorialStepUIViewModel(step, screens)
{
    protected override void onWatchForStart()
    {
        // Each building has such a property, for example IsTavernUnlocked.
        WatchUntilDone(Screens.Map.MapUnlocks, $"Is{building}Unlocked", TryToActivate);
        TryToActivate();
    }

    protected override void onComplete()
    {
        Screens.QuitBattle();
        prepare?.Invoke(Screens);
        Screens.Map.GoTo(building);
    }

    void TryToActivate()
    {
        if (!Screens.Map.MapUnlocks.IsBuildingUnlocked(building))
            return;
        if (Screens.Raid.CurrentBattle is not null && canTeach(Screens))
            Activate();
        else
            Tutorial.ForceCompleteTutorial(Step.Index);
    }
}

/// <summary>Leads to the altar once it is unlocked. Players who have already used it skip this lesson.</summary>
sealed class OpenResetTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override void onWatchForStart()
    {
        WatchUntilDone(Screens.Map.MapUnlocks, nameof(MapUnlocks.IsResetUnlocked), TryToActivate);
        TryToActivate();
    }

    protected override void onComplete()
    {
        Screens.QuitBattle();
        Screens.Map.GoToReset();
    }

    void TryToActivate()
    {
        if (Screens.Features.Reset.TotalResets > 0)
            Tutorial.ForceCompleteTutorial(Step.Index);
        else if (Screens.Map.MapUnlocks.IsResetUnlocked)
            Activate();
    }
}

/// <summary>The player drags the only minion on offer into the chamber.</summary>
sealed class AssignReplicatorMinionTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Screens.CurrentReplicatorSlot is { SelectedAvatar: null };

    protected override void onPrepare()
    {
        var slot = Screens.CurrentReplicatorSlot!;
        // The lesson has just given the player a shard of it.
        var newestMinion = Screens.Features.Avatars.AllAvatars[^1];
        ChangeWhileShown(() => slot.Picker.ShowOnly(newestMinion), () => slot.Picker.ShowOnly(null));
        Watch(slot, nameof(slot.SelectedAvatar), () =>
        {
            if (slot.SelectedAvatar is not null)
                Complete();
        });
    }
}

/// <summary>The player drags a minion onto the chair.</summary>
sealed class AssignTavernMinionTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Screens.CurrentTavernSlot is { IsStartButtonEnabled: false, FilteredMinionsVMs.Count: > 0 };

    protected override void onPrepare()
    {
        var mission = Screens.CurrentTavernSlot!;
        ChangeWhileShown(() => mission.SetShowDetails(false), () => mission.SetShowDetails(true));
        Watch(mission, nameof(mission.IsStartButtonEnabled), () =>
        {
            if (mission.IsStartButtonEnabled)
                Complete();
        });
    }
}

/// <summary>Confirms that a minion leaves its squad for the mission. Skipped if none does.</summary>
sealed class CheckGroupAssignmentTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => Screens.Views.GetTop() is TavernRemoveFromSquadDialog.VM;

    protected override void onComplete() => Screens.CloseGroupAssignmentPopup();
}
