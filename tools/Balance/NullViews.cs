namespace Brindlefog.Balance;

/// <summary>Screens for a simulated player: nothing is shown, and presents can always be opened.</summary>
sealed class NullViews : IViews
{
    readonly Table table = new();

    public bool IsBackButtonEnabled { get; set; }

    public void NavigateTo(ViewModel viewModel) { }

    public void NavigateBack(ViewModel viewModel) { }

    public void NavigateBack(Type viewModelType) { }

    public void Show(ViewModel viewModel) { }

    public void Hide(ViewModel viewModel) { }

    public void CloseTop() { }

    public ViewModel GetTop() => table;

    public bool IsTop(ViewModel viewModel) => viewModel == table;

    public bool IsOnStack(ViewModel viewModel) => viewModel == table;

    public T? GetFromStack<T>() where T : ViewModel => null;

    sealed class Table : ViewModel;
}
