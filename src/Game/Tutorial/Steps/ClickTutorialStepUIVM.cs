namespace Brindlefog;

/// <summary>The circle lies on a control and does what that would do.</summary>
/// <param name="canBeDone">Whether the control is there; it always is where nothing else is said.</param>
sealed class ClickTutorialStepUIVM(TutorialStep step, TutorialScreens game, Action<TutorialScreens> click, Predicate<TutorialScreens>? canBeDone = null)
    : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => canBeDone?.Invoke(Game) ?? true;

    protected override void onComplete() => click(Game);
}
