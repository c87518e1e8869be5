/*
 * Tracks how many upgrades the player wants to buy at once, what they cost and whether the balance
 * covers them. ChangeLevel sets the count, and Update then derives the texts and button states
 * from it, while a change of the currencies refreshes only the trophy amount and IsTooExpensive.
 * Activate hands the price to the payment, whose callback upgrades the slot and closes the popup.
 */
namespace Brindlefog;

public sealed partial class SlotUpgradeUI
{
    /// <summary>Buys one or several upgrades of a slot.</summary>
    [VMView<SlotUpgradeUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IUpgradableSlot slot;
        readonly ProductionDependencies dependencies;

        public VM(IUpgradableSlot slot, SlotUpgradeTexts texts, ProductionDependencies dependencies)
        {
            (this.slot, Texts, this.dependencies) = (slot, texts, dependencies);
            observe(dependencies.Currencies, its => TrophyAmount = its.Trophies);
            // The slot isn't observed, so the texts and button states are computed only here and
            // in ChangeLevel.
            Update();
            observe(dependencies.Currencies, UpdateIsTooExpensive);
        }

        public SlotUpgradeTexts Texts { get; }

        /// <summary>If so, the popup shows the player's trophies, because the currency bar doesn't.</summary>
        public bool CostsTrophies => slot.GetUpgradeCost(1).Trophies > 0;

        /// <summary>The number of upgrades to buy at once.</summary>
        public int Levels { get; private set => setProperty(ref field, value); } = 1;

        public bool PlusEnabled { get; private set => setProperty(ref field, value); }

        public bool MinusEnabled { get; private set => setProperty(ref field, value); }

        public long TrophyAmount { get; private set => setProperty(ref field, value); }

        public string UpgradeCostText { get; private set => setProperty(ref field, value); } = "";

        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        public string MaxCardsText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Changes <see cref="Levels"/>, which stays between 1 and the number of upgrades that are left.</summary>
        public void ChangeLevel(int delta)
        {
            // With 3 levels, a delta of 5 and 6 upgrades left, 8 is cut to 6. With none left, Min
            // gives 0, but the outer Max still returns 1.
            Levels = Math.Max(1, Math.Min(Levels + delta, slot.RemainingUpgrades));
            Update();
        }

        /// <summary>Buys the upgrades.</summary>
        public void Activate()
        {
            // True when no upgrades are left, because Levels doesn't go below 1.
            if (Levels > slot.RemainingUpgrades)
                return;
            // Copied, so that the callback upgrades by the number that was paid for, even if
            // Levels changes before it runs.
            var levels = Levels;
            dependencies.Pay(slot.GetUpgradeCost(levels), () =>
            {
                slot.Upgrade(levels);
                Sounds.Play("Upgrade");
                Close();
            });
        }

        public override void Close() => dependencies.Views.NavigateBack(this);

        void Update()
        {
            MaxCardsText = Localizer.LocalizeFormatted(Texts.CardInfo, slot.MaxCards);
            // With 3 upgrades left, plus is on at 1 and 2 and off at 3. With none left, both
            // buttons are off.
            PlusEnabled = Levels < slot.RemainingUpgrades;
            MinusEnabled = Levels > 1;
            UpgradeCostText = Stringonicer.MakeFancyCurrencyString(slot.GetUpgradeCost(Levels));
            UpdateIsTooExpensive();
        }

        /// <summary>
        /// Depends on the price and on the balance, so both Update and the observer of the
        /// currencies call it.
        /// </summary>
        void UpdateIsTooExpensive() => IsTooExpensive = !dependencies.Currencies.Has(slot.GetUpgradeCost(Levels));
    }
}
