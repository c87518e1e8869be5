namespace Brindlefog;

/// <summary>The ring covers a control, and a click on it does the same as the control.</summary>
/// <param name="canBeDone">Whether the control is there. Null if it always is.</param>
sealed class ClickTutorialStepUIVM(TutorialStep step, TutorialScreens screens, Action<TutorialScreens> click, Predicate<TutorialScreens>? canBeDone = null)
    : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => canBeDone?.Invoke(Screens) ?? true;

    protected override void onComplete() => click(Screens);
}
