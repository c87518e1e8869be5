/*
 * Holds the choice of how many upgrades to buy for one slot, and pays for them. ChangeLevel moves
 * Levels between 1 and the remaining upgrades, and Update then derives the cost, the two button
 * states and the affordability from it. Activate hands the cost to the game together with a
 * callback that upgrades the slot and closes the popup.
 */
namespace Brindlefog;

public sealed partial class BuildingSlotUpgradeUI
{
    /// <summary>How much more room shall there be in a place?</summary>
    [VMView<BuildingSlotUpgradeUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly BuildingSlot slot;
        readonly DungeonSurroundings game;

        public VM(BuildingSlot slot, DungeonSurroundings game)
        {
            (this.slot, this.game) = (slot, game);
            follow(game.Currencies, its => TrophyAmount = its.Trophies);
            Update();
            // The currency is a matter of the configuration.
            follow(game.Currencies, its => UpdatePurse(its.Trophies, its.Gold, its.Souls, its.Diamonds));
        }

        /// <summary>So many levels at once.</summary>
        public int Levels { get; private set => setProperty(ref field, value); } = 1;

        public bool PlusEnabled { get; private set => setProperty(ref field, value); }

        public bool MinusEnabled { get; private set => setProperty(ref field, value); }

        public long TrophyAmount { get; private set => setProperty(ref field, value); }

        public string UpgradeCostText { get; private set => setProperty(ref field, value); } = "";

        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        public string MaxCardsText => Localizer.LocalizeFormatted(LC.BUILDING_SLOT_UPGRADE_CARD_INFO, slot.MaxCards);

        /// <summary>
        /// A step out of range is ignored as a whole, not cut to fit. With 3 upgrades remaining and
        /// Levels at 3, +1 gives 4 and nothing changes.
        /// </summary>
        public void ChangeLevel(int delta)
        {
            if (Levels + delta < 1 || Levels + delta > slot.RemainingUpgrades)
                return;
            Levels += delta;
            Update();
        }

        public void Activate()
        {
            // Levels starts at 1 even if no upgrade remains; 1 > 0 then stops the purchase here.
            if (Levels > slot.RemainingUpgrades)
                return;
            // The upgrade happens in the callback, so the slot stays as it is until Pay calls
            // back.
            game.Pay(slot.GetUpgradeCost(Levels), () =>
            {
                slot.Upgrade(Levels);
                Sounds.Play("Upgrade");
                Close();
            });
        }

        public override void Close() => game.Views.NavigateBack();

        void Update()
        {
            PlusEnabled = Levels < slot.RemainingUpgrades;
            MinusEnabled = Levels > 1;
            UpgradeCostText = Stringonicer.MakeFancyCurrencyString(slot.GetUpgradeCost(Levels));
            UpdatePurse();
        }

        /// <summary>
        /// The amounts passed in are discarded; the whole cost is checked against the purse itself.
        /// Update calls this without amounts after a change of Levels.
        /// </summary>
        void UpdatePurse(params ReadOnlySpan<long> _) => IsTooDear = !game.Currencies.Has(slot.GetUpgradeCost(Levels));
    }
}
