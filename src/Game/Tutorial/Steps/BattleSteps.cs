namespace Brindlefog;

/// <summary>Starts the fight.</summary>
sealed class StartBattleTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => Screens.CurrentBattle is { IsBattleStarted: false };

    protected override void onPrepare() => Screens.CurrentBattle!.IsBackButtonVisible = false;

    protected override void onComplete() => Screens.CurrentBattle?.StartBattle();
}

/// <summary>The player watches the fight until it is over.</summary>
sealed class WatchBattleTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool AllowsAnyInput => true;

    protected override bool CanBeDone => Screens.Raid.IsInBattle;

    protected override void onPrepare() => Watch(Screens.Raid.CurrentBattle!, nameof(Battle.IsOver), Complete);
}

/// <summary>The player watches a whole fight against Gerkin.</summary>
abstract class WatchGerkinTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool AllowsAnyInput => true;

    protected override bool CanBeDone => Screens.Raid.IsInBattle;

    /// <summary>Whether this is the fight for the lesson.</summary>
    protected abstract bool IsLessonFight();

    protected override void onWatchForStart() => WatchUntilDone(Screens.Raid, nameof(RaidVM.CurrentBattle), () =>
    {
        if (!Tutorial.IsActive || !Screens.IsAtGerkin || !IsLessonFight())
            return;
        WatchUntilDone(Screens.Raid.CurrentBattle!, nameof(Battle.IsStarted), Activate);
    });

    protected override void onPrepare()
    {
        var battle = Screens.Raid.CurrentBattle!;
        Watch(battle, nameof(Battle.IsOver), () => EndWatching(battle.BattleResult.IsPlayerWinner));
    }

    protected virtual void EndWatching(bool isWon) => Complete();
}

/// <summary>Without upgrades, nobody wins the first fight against Gerkin. Players who have some skip this lesson.</summary>
sealed class WatchGerkinLoseTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : WatchGerkinTutorialStepUIVM(step, screens)
{
    /// <summary>Also completes the lesson if the player can skip it.</summary>
    protected override bool IsLessonFight()
    {
        if (Screens.HasAnyUpgrades)
            Tutorial.ForceCompleteTutorial(Step.Index);
        return !Step.IsComplete;
    }
}

/// <summary>The fight against Gerkin after the lesson, which the player can win.</summary>
sealed class WatchGerkinWinTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : WatchGerkinTutorialStepUIVM(step, screens)
{
    static readonly TutorialStepIndex loseLesson = new(Step: 6, SubStep: 0);

    protected override bool IsLessonFight() => Tutorial.IsStepComplete(loseLesson);

    /// <summary>A player who runs out of time tries again.</summary>
    protected override void EndWatching(bool isWon)
    {
        if (isWon)
            Complete();
        else
            Tutorial.Clear();
    }
}

/// <summary>Shows the way out of a finished fight. Skipped if the player has already left.</summary>
sealed class QuitBattleTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => Screens.CurrentBattle is not null;

    protected override void onComplete() => Screens.QuitBattle();
}
