namespace Brindlefog.Framework;

/// <summary>The screens of the running game as its features use them: a stack of view models, and overlays beside it.</summary>
public interface IViews
{
    /// <summary>Whether the back key closes the current screen. Battles and the tutorial switch it off for a while.</summary>
    bool IsBackButtonEnabled { get; set; }

    /// <summary>
    /// Makes it the current screen, above all others. From one page to another that he has come from, the player goes back. A screen
    /// that is destroyed on hide is not come back to.
    /// </summary>
    void NavigateTo(ViewModel viewModel);

    /// <summary>Leaves this screen for the one before it. What was opened over it stays.</summary>
    void NavigateBack(ViewModel viewModel);

    /// <summary>Goes back to the last screen of exactly this type. Without one, all are left.</summary>
    void NavigateBack(Type viewModelType);

    /// <summary>Shows it above everything, outside the stack.</summary>
    void Show(ViewModel viewModel);

    void Hide(ViewModel viewModel);

    /// <summary>Asks the current screen to close, as the back key does.</summary>
    void CloseTop();

    ViewModel? GetTop();

    bool IsTop(ViewModel viewModel);

    /// <summary>Whether it is the current screen or one to which the way back leads.</summary>
    bool IsOnStack(ViewModel viewModel);

    /// <summary>The topmost view model of exactly this type.</summary>
    T? GetFromStack<T>() where T : ViewModel;
}
