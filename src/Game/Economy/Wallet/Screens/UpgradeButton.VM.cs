namespace Brindlefog;

public sealed partial class UpgradeButton
{
    /// <summary>An upgrade and its price. Updates when the upgraded model or the wallet changes.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>In seconds. Upgrades that take 1% of the balance or more have the longest interval.</summary>
        const double MaxInterval = .2, IntervalForWholeBalance = 20;

        readonly Func<string> buttonText;
        readonly Func<bool> isAllowed;
        readonly Func<bool> isMaxReached;
        readonly Func<bool> click;
        readonly Func<bool> isTooExpensive = () => false;
        readonly Func<double> getBalanceFraction = () => 1;

        /// <summary>A button without a price.</summary>
        /// <param name="click">Returns whether it may be repeated while the button is held.</param>
        public VM(Func<string> buttonText, Func<bool> click)
        {
            (this.buttonText, this.click) = (buttonText, click);
            isAllowed = () => true;
            isMaxReached = () => false;
            Update();
        }

        /// <param name="upgraded">The button updates when this model changes.</param>
        /// <param name="cost">The price of the next upgrade. Called each time.</param>
        /// <param name="isAllowed">Whether the upgrade is possible now. Checked before the player pays.</param>
        /// <param name="upgrade">Called after the price was paid.</param>
        /// <param name="isMultiLine">Whether each currency has its own line.</param>
        /// <param name="propertyName">The only property that updates the button. Pass it if others change in every frame.</param>
        public VM(
            IPropertyNotifier upgraded, Currencies currencies, Func<CurrencyData> cost, Func<bool> isAllowed, Func<bool> isMaxReached,
            Action upgrade, bool isMultiLine = true, string? propertyName = null)
        {
            (this.isAllowed, this.isMaxReached) = (isAllowed, isMaxReached);
            buttonText = () => isMultiLine
                ? Stringonicer.MakeFancyCurrencyString(cost(), maxDisplay: 2)
                : Stringonicer.MakeFancyCurrencySingleLineString(cost(), maxDisplay: 2);
            isTooExpensive = () => !currencies.Has(cost());
            getBalanceFraction = () => currencies.GetBalanceFraction(cost());
            click = () =>
            {
                var price = cost();
                // If the wallet has to offer diamonds first, the upgrade isn't repeated.
                var isAffordable = currencies.Has(price);
                currencies.Remove(price, isPaid =>
                {
                    if (!isPaid)
                        return;
                    upgrade();
                    Update();
                });
                // Stop repeating when the next upgrade costs another currency or more than the player has.
                return isAffordable && !isMaxReached() && cost() is var next && next.HasSameCurrencies(price) && currencies.Has(next);
            };
            observe(upgraded, Update, propertyName is null ? [] : [propertyName]);
            // The wallet changes often and doesn't affect the price, so this doesn't update the whole button.
            observe(currencies, CompareWithWallet);
        }

        /// <summary>The next price, or that the maximum is reached.</summary>
        public string ButtonText { get; private set => setProperty(ref field, value); } = "";

        public bool IsButtonEnabled { get; private set => setProperty(ref field, value); }

        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        /// <summary>Whether holding the button repeats the upgrade.</summary>
        public bool IsHoldable { get; init; }

        /// <summary>
        /// Seconds between two upgrades while the button is held. Longer for expensive ones, so that the player can let go.
        /// </summary>
        public double RepeatInterval => Math.Min(MaxInterval, IntervalForWholeBalance * getBalanceFraction());

        /// <summary>Call this when something has changed that raises no event here.</summary>
        public void Update()
        {
            var isMax = isMaxReached();
            ButtonText = isMax ? Localizer.L(LC.MAX) : buttonText();
            IsButtonEnabled = !isMax && isAllowed();
            CompareWithWallet();
        }

        /// <returns>Whether it may be repeated while the button is held.</returns>
        public bool Click()
        {
            if (!IsButtonEnabled || !isAllowed())
                return false;
            var canRepeat = click();
            Update();
            return canRepeat;
        }

        public static VM ForAvatarHealthUpgrade(IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.HealthUpgradeCosts, isAllowed: () => true,
                () => avatar.MaxHealthUpgradeLevelReached, () => avatar.UpgradeHealth(1))
            {
                IsHoldable = true,
            };

        public static VM ForAvatarAttackUpgrade(IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.AttackUpgradeCosts, isAllowed: () => true,
                () => avatar.MaxAttackUpgradeLevelReached, () => avatar.UpgradeAttack(1))
            {
                IsHoldable = true,
            };

        public static VM ForAvatarSpeedUpgrade(IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.SpeedUpgradeCosts, isAllowed: () => true,
                () => avatar.MaxSpeedUpgradeLevelReached, () => avatar.UpgradeSpeed(1))
            {
                IsHoldable = true,
            };

        public static VM ForAvatarSpecialUpgrade(IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.SpecialUpgradeCosts, isAllowed: () => true,
                () => avatar.MaxSpecialUpgradeLevelReached, () => avatar.UpgradeSpecial(1))
            {
                IsHoldable = true,
            };

        public static VM ForAvatarEvolutionUpgrade(IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.EvolutionUpgradeCost, () => avatar.CanEvolve, isMaxReached: () => false, () => avatar.Evolve(1));

        public static VM ForAvatarSplit(Avatars avatars, IAvatar avatar, Currencies currencies) =>
            new(avatar, currencies, () => avatar.SplitCost, () => avatar.CanSplit, isMaxReached: () => false, () => avatars.Split(avatar));

        public static VM ForArtefactLevelUpgrade(Artefact artefact, Currencies currencies) =>
            new(artefact, currencies, () => artefact.UpgradeSoulCost, isAllowed: () => true,
                () => artefact.MaxUpgradeLevelReached, () => artefact.Upgrade(1))
            {
                IsHoldable = true,
            };

        public static VM ForArtefactSlotUnlock(ArtefactSlot slot, Currencies currencies) =>
            new(slot, currencies, () => slot.UnlockCost, () => slot.CanUnlock, isMaxReached: () => false, slot.Unlock);

        public static VM ForBuildingProduction(Building building, Currencies currencies) =>
            new(building, currencies, () => building.ProductionUpgradeCosts, isAllowed: () => true,
                () => building.MaxProductionLevelReached, () => building.UpgradeProduction(1), propertyName: nameof(Building.ProductionUpgradeLevel))
            {
                IsHoldable = true,
            };

        public static VM ForBuildingStorage(Building building, Currencies currencies) =>
            new(building, currencies, () => building.StorageUpgradeCosts, isAllowed: () => true,
                () => building.MaxStorageLevelReached, () => building.UpgradeStorage(1), propertyName: nameof(Building.StorageUpgradeLevel))
            {
                IsHoldable = true,
            };

        /// <summary>Opens the popup that asks whether to sell. Without a price the button needs a label of its own.</summary>
        /// <param name="avatar">The wearer, or null.</param>
        public static VM ForArtefactSale(IViews views, Artefacts artefacts, IAvatar? avatar, Artefact artefact, Currencies currencies, Action? sold = null) =>
            new(() => "", () =>
            {
                views.NavigateTo(new ArtefactSaleView.VM(artefact, artefacts, avatar, currencies, views, sold));
                return false;
            });

        void CompareWithWallet() => IsTooExpensive = !isMaxReached() && isTooExpensive();
    }
}
