/*
 * Stands in for the real screens so that tests can run view models and then look at what was
 * opened. Screens navigated to are kept in a stack with the last one on top, and overlays passed
 * to Show are kept apart in Shown, so they don't affect GetTop. The stack starts with a map, which
 * gives tests a screen to return to.
 */
namespace Brindlefog.Tests;

/// <summary>A stack of screens that draws nothing.</summary>
sealed class FakeViews : IViews
{
    readonly List<ViewModel> stack = [new Map()];

    public List<ViewModel> Shown { get; } = [];

    public bool IsBackButtonEnabled { get; set; } = true;

    public void NavigateTo(ViewModel viewModel) => stack.Add(viewModel);

    public void NavigateBack(ViewModel viewModel) => stack.Remove(viewModel);

    /// <summary>
    /// Removes screens from the top until one of exactly this type is reached, without calling
    /// Close on them. If there is none, the stack ends up empty.
    /// </summary>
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

    [VMView<ShopView>]
    public sealed class Shop : ViewModel, IShopScreen
    {
        public string Tab { get; private set; } = "";

        public ViewModel Screen => this;

        public bool ShowResourceTab(bool show) => Open("resources");

        public bool ShowOtherTab(bool show, string? packageId = null) => Open("oddments");

        public bool ShowPremiumCurrencyTab(bool show) => Open("diamonds");

        public bool ShowAvatarTab(bool show) => Open("minions");

        public bool ShowArtefactTab(bool show) => Open("artefacts");

        /// <summary>
        /// Remembers the tab last asked for and reports success, whatever the show argument was.
        /// </summary>
        bool Open(string tab)
        {
            Tab = tab;
            return true;
        }
    }

    sealed class ShopView : View<Shop>;
}
