/*
 * Prepares the popup that resets a minion's evolution skills. The constructor works out the stones
 * to display, while the button's action asks for the returned currency again when it runs. That
 * action credits the currency, resets the skills and closes the popup, in this order.
 */
namespace Brindlefog;

public sealed partial class SpecialResetPopupView
{
    [VMView<SpecialResetPopupView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        /// <summary>
        /// Sets which stones are displayed and in which order; it doesn't limit what is credited.
        /// </summary>
        static readonly Currency[] stones = [Currency.EvolutionBlue, Currency.EvolutionRed, Currency.EvolutionYellow];

        readonly IAvatar avatar;
        readonly IViews views;

        public VM(IAvatar avatar, Currencies currencies, IViews views)
        {
            (this.avatar, this.views) = (avatar, views);
            var evolution = avatar.EvolutionSpecial;
            var returned = evolution.GetResetReturnCurrency();
            // Stones with nothing to return are left out: amounts of 5, 0 and 2 give two entries.
            Returned = [.. stones.Select(stone => (Stone: stone, Amount: returned.GetAmount(stone))).Where(entry => entry.Amount > 0)];
            EvolutionCurrenciesModel = own(new EvolutionCurrenciesView.VM(currencies));
            ResetButtonViewModel = own(new UpgradeButton.VM(evolution, currencies, evolution.GetResetCost, () => evolution.CanReset, isMaxReached: () => false, () =>
            {
                // Credited before the reset, because the amount is asked of the evolution that the
                // reset changes.
                currencies.Add(evolution.GetResetReturnCurrency());
                evolution.ResetSpecial();
                Close();
            }));
        }

        public string Minion => avatar.Name;

        public int EvolutionLevel => avatar.EvolutionLevel;

        /// <summary>The evolution stones that the player gets back.</summary>
        public IReadOnlyList<(Currency Stone, long Amount)> Returned { get; }

        public EvolutionCurrenciesView.VM EvolutionCurrenciesModel { get; }

        public UpgradeButton.VM ResetButtonViewModel { get; }

        public override void Close() => views.NavigateBack(this);
    }
}
