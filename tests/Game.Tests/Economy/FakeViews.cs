namespace Brindlefog.Tests;

/// <summary>A stack of screens that draws nothing.</summary>
sealed class FakeViews : IViews
{
    readonly List<ViewModel> stack = [new Map()];

    public List<ViewModel> Shown { get; } = [];

    public bool IsBackButtonEnabled { get; set; } = true;

    public void NavigateTo(ViewModel viewModel) => stack.Add(viewModel);

    public void NavigateBack(ViewModel viewModel) => stack.Remove(viewModel);

    public void NavigateBack(Type viewModelType)
    {
        while (stack.Count > 0 && GetTop()!.GetType() != viewModelType)
            stack.Remove(GetTop()!);
    }

    public void Show(ViewModel viewModel) => Shown.Add(viewModel);

    public void Hide(ViewModel viewModel) => Shown.Remove(viewModel);

    public void CloseTop() => GetTop()?.Close();

    public ViewModel? GetTop() => stack.LastOrDefault();

    public bool IsTop(ViewModel viewModel) => GetTop() == viewModel;

    public bool IsOnStack(ViewModel viewModel) => stack.Contains(viewModel);

    public T? GetFromStack<T>() where T : ViewModel => stack.OfType<T>().LastOrDefault();

    public sealed class Map : ViewModel;

    public sealed class Fight : ViewModel, IUninterruptibleScreen;

    [VMView<Counter>]
    public sealed class Shop : ViewModel, IShopScreen
    {
        public string Tab { get; private set; } = "";

        public ViewModel Screen => this;

        public bool ShowResourceTab(bool show) => (Tab = "resources").Length > 0;

        public bool ShowOtherTab(bool show, string? packageId = null) => (Tab = "oddments").Length > 0;

        public bool ShowPremiumCurrencyTab(bool show) => (Tab = "diamonds").Length > 0;

        public bool ShowAvatarTab(bool show) => (Tab = "minions").Length > 0;

        public bool ShowArtefactTab(bool show) => (Tab = "artefacts").Length > 0;
    }

    sealed class Counter : View<Shop>;
}
