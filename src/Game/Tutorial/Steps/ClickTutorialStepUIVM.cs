namespace Brindlefog;

/// <summary>The ring covers a control, and a click on it does the same as the control.</summary>
/// <param name="canBeDone">Whether the control is there. Null if it always is.</param>
sealed class ClickTutorialStepUIVM(TutorialStep step, TutorialScreens game, Action<TutorialScreens> click, Predicate<TutorialScreens>? canBeDone = null)
    : TutorialStepUIViewModel(step, game)
{
    protected override bool CanBeDone => canBeDone?.Invoke(Game) ?? true;

    protected override void onComplete() => click(Game);
}
