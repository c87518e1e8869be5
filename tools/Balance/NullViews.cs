namespace Brindlefog.Balance;

/// <summary>Shows nothing. The same screen is always on top, so that rewards can be opened at any time.</summary>
sealed class NullViews : IViews
{
    readonly EmptyScreen screen = new();

    public bool IsBackButtonEnabled { get; set; }

    public void NavigateTo(ViewModel viewModel) { }

    public void NavigateBack(ViewModel viewModel) { }

    public void NavigateBack(Type viewModelType) { }

    public void Show(ViewModel viewModel) { }

    public void Hide(ViewModel viewModel) { }

    public void CloseTop() { }

    public ViewModel GetTop() => screen;

    public bool IsTop(ViewModel viewModel) => viewModel == screen;

    public bool IsOnStack(ViewModel viewModel) => viewModel == screen;

    public T? GetFromStack<T>() where T : ViewModel => null;

    sealed class EmptyScreen : ViewModel;
}
