namespace Brindlefog;

/// <summary>The circle lies on a control and does what that would do.</summary>
sealed class ClickTutorialStepUIVM(TutorialStep step, TutorialScreens game, Action<TutorialScreens> click) : TutorialStepUIViewModel(step, game)
{
    protected override void onComplete() => click(Game);
}
