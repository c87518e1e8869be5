namespace Brindlefog;

public sealed partial class SpecialSelectionPopupView
{
    [VMView<SpecialSelectionPopupView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        public VM(EvolutionSkillChoice stage, Currencies currencies, IViews views)
        {
            this.views = views;
            SpecialInfoSelections = [.. stage.Offered.Select((_, choice) => own(new SpecialInfoSelectionView.VM(stage, choice, currencies, Close)))];
            EvolutionCurrencies = own(new EvolutionCurrenciesView.VM(currencies));
        }

        public IReadOnlyList<SpecialInfoSelectionView.VM> SpecialInfoSelections { get; }

        public EvolutionCurrenciesView.VM EvolutionCurrencies { get; }

        public override void Close() => views.NavigateBack(this);
    }
}
