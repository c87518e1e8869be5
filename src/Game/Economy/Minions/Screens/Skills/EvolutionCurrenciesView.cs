/*
 * Shows the player's blue, red and yellow evolution stones in one compact row. Each colour has an
 * item view and a model made from the same Currencies, and Setup joins them pair by pair.
 */
namespace Brindlefog;

/// <summary>How many evolution stones of each colour the player has.</summary>
public sealed class EvolutionCurrenciesView : View<EvolutionCurrenciesView.VM>
{
    readonly CurrencyItemUI blue = new(Currency.EvolutionBlue) { IsCompact = true, LayoutScale = .9f };
    readonly CurrencyItemUI red = new(Currency.EvolutionRed) { IsCompact = true, LayoutScale = .9f };
    readonly CurrencyItemUI yellow = new(Currency.EvolutionYellow) { IsCompact = true, LayoutScale = .9f };

    public EvolutionCurrenciesView() => Children = [new Row(4) { Justify = Alignment.Start, Children = [blue, red, yellow] }];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        blue.Setup(viewModel.BlueViewModel);
        red.Setup(viewModel.RedViewModel);
        yellow.Setup(viewModel.YellowViewModel);
    }

    public sealed class VM(Currencies currencies) : ViewModel
    {
        public CurrencyItemUI.VM BlueViewModel { get; } = new(currencies, Currency.EvolutionBlue);

        public CurrencyItemUI.VM RedViewModel { get; } = new(currencies, Currency.EvolutionRed);

        public CurrencyItemUI.VM YellowViewModel { get; } = new(currencies, Currency.EvolutionYellow);

        /// <summary>
        /// The three models are created by this one, so they end with it. A further colour needs a
        /// model, a line here, an item in the row and a line in Setup.
        /// </summary>
        protected override void onDispose()
        {
            BlueViewModel.Dispose();
            RedViewModel.Dispose();
            YellowViewModel.Dispose();
        }
    }
}
