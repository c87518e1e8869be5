namespace Brindlefog;

public sealed class EvolutionCurrenciesView : View<EvolutionCurrenciesView.VM>
{
    readonly CurrencyItemUI blueViewUI = new(Currency.EvolutionBlue) { IsCompact = true, LayoutScale = .9f };
    readonly CurrencyItemUI redViewUI = new(Currency.EvolutionRed) { IsCompact = true, LayoutScale = .9f };
    readonly CurrencyItemUI yellowViewUI = new(Currency.EvolutionYellow) { IsCompact = true, LayoutScale = .9f };

    public EvolutionCurrenciesView() => Children = [new Row(4) { Justify = Alignment.Start, Children = [blueViewUI, redViewUI, yellowViewUI] }];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        blueViewUI.Setup(viewModel.BlueViewModel);
        redViewUI.Setup(viewModel.RedViewModel);
        yellowViewUI.Setup(viewModel.YellowViewModel);
    }

    public sealed class VM(Currencies currencies) : ViewModel
    {
        public CurrencyItemUI.VM BlueViewModel { get; } = new(currencies, Currency.EvolutionBlue);

        public CurrencyItemUI.VM RedViewModel { get; } = new(currencies, Currency.EvolutionRed);

        public CurrencyItemUI.VM YellowViewModel { get; } = new(currencies, Currency.EvolutionYellow);

        protected override void onDispose()
        {
            BlueViewModel.Dispose();
            RedViewModel.Dispose();
            YellowViewModel.Dispose();
        }
    }
}
