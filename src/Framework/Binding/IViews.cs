namespace Brindlefog.Framework;

/// <summary>Opens and closes the screens of the running game. They form a stack of view models.</summary>
public interface IViews
{
    /// <summary>Whether the back key closes the current screen. Battles and the tutorial switch it off for a while.</summary>
    bool IsBackButtonEnabled { get; set; }

    /// <summary>
    /// Opens a screen on top of the stack. If a page is already on the stack, and the current screen is a page too, this goes back to it
    /// instead. Pages with <see cref="VMViewAttribute.DestroyOnHide"/> leave the stack when another page opens.
    /// </summary>
    void NavigateTo(ViewModel viewModel);

    /// <summary>Removes one screen from the stack. Screens that were opened above it stay.</summary>
    void NavigateBack(ViewModel viewModel);

    /// <summary>Goes back to the last screen of exactly this type. If there is none, all screens close.</summary>
    void NavigateBack(Type viewModelType);

    /// <summary>Shows a view above all open screens, but not as a part of the stack.</summary>
    void Show(ViewModel viewModel);

    void Hide(ViewModel viewModel);

    /// <summary>Asks the current screen to close, as the back key does.</summary>
    void CloseTop();

    ViewModel? GetTop();

    bool IsTop(ViewModel viewModel);

    bool IsOnStack(ViewModel viewModel);

    /// <summary>The topmost view model of exactly this type, or null.</summary>
    T? GetFromStack<T>() where T : ViewModel;
}
