/*
 * Creates a view model for each offered skill and one for the evolution currencies. Each skill
 * gets Close as its callback, so the popup closes once a skill is chosen.
 */
namespace Brindlefog;

public sealed partial class SpecialSelectionPopupView
{
    [VMView<SpecialSelectionPopupView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        public VM(EvolutionSkillChoice skillChoice, Currencies currencies, IViews views)
        {
            this.views = views;
            // The position in Offered becomes the index that is later selected, so the order must
            // stay the same.
            SpecialInfoSelections = [.. skillChoice.Offered.Select((_, choice) => own(new SpecialInfoSelectionView.VM(skillChoice, choice, currencies, Close)))];
            EvolutionCurrencies = own(new EvolutionCurrenciesView.VM(currencies));
        }

        public IReadOnlyList<SpecialInfoSelectionView.VM> SpecialInfoSelections { get; }

        public EvolutionCurrenciesView.VM EvolutionCurrencies { get; }

        public override void Close() => views.NavigateBack(this);
    }
}
