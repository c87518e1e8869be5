namespace Brindlefog.Framework;

/// <summary>The screens of the running game as its features use them: a stack of view models, and overlays beside it.</summary>
public interface IViews
{
    /// <summary>Makes it the current screen.</summary>
    void NavigateTo(ViewModel viewModel);

    /// <summary>Leaves the current screen for the one before it.</summary>
    void NavigateBack();

    /// <summary>Shows it above everything, outside the stack.</summary>
    void Show(ViewModel viewModel);

    void Hide(ViewModel viewModel);

    ViewModel? GetTop();

    bool IsTop(ViewModel viewModel);
}
