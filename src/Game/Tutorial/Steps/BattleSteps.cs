namespace Brindlefog;

/// <summary>The fight begins.</summary>
sealed class StartBattleTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => Game.CurrentBattle is { IsBattleStarted: false };

    protected override void onPrepare() => Game.CurrentBattle!.IsBackButtonVisible = false;

    protected override void onComplete() => Game.CurrentBattle?.StartBattle();
}

/// <summary>Until the fight is over there is nothing to do but to cheer.</summary>
sealed class WatchBattleTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsFree => true;

    protected override bool CanBeDone => Game.Raid.IsInBattle;

    protected override void onPrepare() => Watch(Game.Raid.CurrentBattle!, nameof(Battle.IsOver), Complete);
}

/// <summary>A fight against Gerkin is watched from its beginning to its end.</summary>
abstract class WatchGerkinTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    public override bool IsFree => true;

    protected override bool CanBeDone => Game.Raid.IsInBattle;

    /// <summary>Whether this fight is the one for the lesson.</summary>
    protected abstract bool IsMeant();

    protected override void onWait() => WaitFor(Game.Raid, nameof(RaidVM.CurrentBattle), () =>
    {
        if (!Tutorial.IsActive || !Game.IsAtGerkin || !IsMeant())
            return;
        WaitFor(Game.Raid.CurrentBattle!, nameof(Battle.IsStarted), Activate);
    });

    protected override void onPrepare()
    {
        var battle = Game.Raid.CurrentBattle!;
        Watch(battle, nameof(Battle.IsOver), () => EndWatching(battle.BattleResult.IsPlayerWinner));
    }

    protected virtual void EndWatching(bool isWon) => Complete();
}

/// <summary>The first time, without a single upgrade, nobody beats him. Who has found out about upgrades needs no such lesson.</summary>
sealed class WatchGerkinLoseTutorialStepUIVM(TutorialStep step, TutorialScreens game) : WatchGerkinTutorialStepUIVM(step, game)
{
    protected override bool IsMeant()
    {
        if (Game.HasAnyUpgrades)
            Tutorial.ForceCompleteTutorial(Step.Index);
        return !Step.IsComplete;
    }
}

/// <summary>After the lesson he falls.</summary>
sealed class WatchGerkinWinTutorialStepUIVM(TutorialStep step, TutorialScreens game) : WatchGerkinTutorialStepUIVM(step, game)
{
    static readonly TutorialStepIndex loseLesson = new(6, 0);

    protected override bool IsMeant() => Tutorial.IsStepComplete(loseLesson);

    /// <summary>Whoever runs out of time tries again.</summary>
    protected override void EndWatching(bool isWon)
    {
        if (isWon)
            Complete();
        else
            Tutorial.Clear();
    }
}

/// <summary>The fight is over, and there is a way out. Who has found it already needs no help.</summary>
sealed class QuitBattleTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => Game.CurrentBattle is not null;

    protected override void onComplete() => Game.QuitBattle();
}
