namespace Brindlefog;

public sealed partial class SpecialSelectionPopupView
{
    [VMView<SpecialSelectionPopupView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        public VM(SpecialStage stage, Currencies currencies, IViews views)
        {
            this.views = views;
            SpecialInfoSelections = [.. stage.Offered.Select((_, choice) => new SpecialInfoSelectionView.VM(stage, choice, currencies, Close))];
            EvolutionCurrencies = new(currencies);
        }

        /// <summary>One for each of the two skills.</summary>
        public IReadOnlyList<SpecialInfoSelectionView.VM> SpecialInfoSelections { get; }

        public EvolutionCurrenciesView.VM EvolutionCurrencies { get; }

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            foreach (var selection in SpecialInfoSelections)
                selection.Dispose();
            EvolutionCurrencies.Dispose();
        }
    }
}
