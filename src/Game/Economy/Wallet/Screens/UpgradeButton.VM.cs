namespace Brindlefog;

public sealed partial class UpgradeButton
{
    /// <summary>One kind of upgrade. It follows what it upgrades and the wallet.</summary>
    public sealed class VM : ViewModel
    {
        const double LongestPause = .2, PauseForWholePurse = 20;

        readonly Func<string> buttonText;
        readonly Func<bool> isAllowed;
        readonly Func<bool> isMaxReached;
        readonly Func<bool> click;
        readonly Func<bool> isTooDear = () => false;
        readonly Func<double> shareOfWallet = () => 1;

        /// <summary>A button that does something without a price.</summary>
        /// <param name="buttonText">What it says.</param>
        /// <param name="click">Answers whether it may be repeated.</param>
        public VM(Func<string> buttonText, Func<bool> click)
        {
            (this.buttonText, this.click) = (buttonText, click);
            isAllowed = () => true;
            isMaxReached = () => false;
            Update();
        }

        /// <param name="upgraded">Changes with each step, and perhaps otherwise.</param>
        /// <param name="wallet">Pays.</param>
        /// <param name="cost">Of the next step, asked for anew each time.</param>
        /// <param name="isAllowed">Whether a step leads anywhere: nobody pays for nothing.</param>
        /// <param name="isMaxReached">Whether there is no further one.</param>
        /// <param name="upgrade">The step, after it was paid.</param>
        /// <param name="isMultiLine">Whether each currency has a line of its own.</param>
        /// <param name="step">The property that changes with each step, where others change in every frame.</param>
        public VM(
            IPropertyNotifier upgraded, Currencies wallet, Func<CurrencyData> cost, Func<bool> isAllowed, Func<bool> isMaxReached, Action upgrade,
            bool isMultiLine = true, string? step = null)
        {
            (this.isAllowed, this.isMaxReached) = (isAllowed, isMaxReached);
            buttonText = () => isMultiLine ? Stringonicer.MakeFancyCurrencyString(cost(), 2) : Stringonicer.MakeFancyCurrencySingleLineString(cost(), 2);
            isTooDear = () => !wallet.Has(cost());
            shareOfWallet = () => wallet.ShareOf(cost());
            click = () =>
            {
                var price = cost();
                // The wallet may ask about diamonds first; then nothing is repeated.
                var isAffordable = wallet.Has(price);
                wallet.Remove(price, isPaid =>
                {
                    if (!isPaid)
                        return;
                    upgrade();
                    Update();
                });
                // Nobody holds a button down for gold and means the souls that come next, or to be asked about diamonds.
                return isAffordable && !isMaxReached() && cost() is var next && next.HasSameCurrencies(price) && wallet.Has(next);
            };
            follow(upgraded, Update, step is null ? [] : [step]);
            // The wallet changes all the time, and the price doesn't depend on it.
            follow(wallet, CompareWithWallet);
        }

        /// <summary>The next price, or that there is none.</summary>
        public string ButtonText { get; private set => setProperty(ref field, value); } = "";

        public bool IsButtonEnabled { get; private set => setProperty(ref field, value); }

        /// <summary>The wallet lacks something of the price.</summary>
        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        /// <summary>Whether it goes on while it is held.</summary>
        public bool IsHoldable { get; init; }

        /// <summary>Seconds until a held button takes the next step. What takes much of the purse leaves time to let go.</summary>
        public double TimeToLetGo => Math.Min(LongestPause, PauseForWholePurse * shareOfWallet());

        /// <summary>To be called when something has changed that it doesn't follow.</summary>
        public void Update()
        {
            var isMax = isMaxReached();
            ButtonText = isMax ? Localizer.L(LC.MAX) : buttonText();
            IsButtonEnabled = !isMax && isAllowed();
            CompareWithWallet();
        }

        /// <returns>Whether it may be repeated.</returns>
        public bool Click()
        {
            if (!IsButtonEnabled || !isAllowed())
                return false;
            var goesOn = click();
            Update();
            return goesOn;
        }

        public static VM ForAvatarHealthUpgrade(IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.HealthUpgradeCosts, () => true, () => avatar.MaxHealthUpgradeLevelReached, () => avatar.UpgradeHealth(1)) { IsHoldable = true };

        public static VM ForAvatarAttackUpgrade(IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.AttackUpgradeCosts, () => true, () => avatar.MaxAttackUpgradeLevelReached, () => avatar.UpgradeAttack(1)) { IsHoldable = true };

        public static VM ForAvatarSpeedUpgrade(IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.SpeedUpgradeCosts, () => true, () => avatar.MaxSpeedUpgradeLevelReached, () => avatar.UpgradeSpeed(1)) { IsHoldable = true };

        public static VM ForAvatarSpecialUpgrade(IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.SpecialUpgradeCosts, () => true, () => avatar.MaxSpecialUpgradeLevelReached, () => avatar.UpgradeSpecial(1)) { IsHoldable = true };

        public static VM ForAvatarEvolutionUpgrade(IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.EvolutionUpgradeCost, () => avatar.CanEvolve, () => false, () => avatar.Evolve(1));

        public static VM ForAvatarSplit(Avatars avatars, IAvatar avatar, Currencies wallet) =>
            new(avatar, wallet, () => avatar.SplitCost, () => avatar.CanSplit, () => false, () => avatars.Split(avatar));

        public static VM ForArtefactLevelUpgrade(Artefact artefact, Currencies wallet) =>
            new(artefact, wallet, () => artefact.UpgradeSoulCost, () => true, () => artefact.MaxUpgradeLevelReached, () => artefact.Upgrade(1)) { IsHoldable = true };

        public static VM ForArtefactSlotUnlock(ArtefactSlot slot, Currencies wallet) =>
            new(slot, wallet, () => slot.UnlockCost, () => slot.CanUnlock, () => false, slot.Unlock);

        public static VM ForBuildingProduction(Building building, Currencies wallet) =>
            new(building, wallet, () => building.ProductionUpgradeCosts, () => true, () => building.MaxProductionLevelReached, () => building.UpgradeProduction(1), step: nameof(Building.ProductionUpgradeLevel)) { IsHoldable = true };

        public static VM ForBuildingStorage(Building building, Currencies wallet) =>
            new(building, wallet, () => building.StorageUpgradeCosts, () => true, () => building.MaxStorageLevelReached, () => building.UpgradeStorage(1), step: nameof(Building.StorageUpgradeLevel)) { IsHoldable = true };

        /// <summary>Asks first. The button has no price, so it says itself what it does.</summary>
        /// <param name="avatar">Who wears it, if anybody.</param>
        /// <param name="sold">Called when it is gone.</param>
        public static VM ForArtefactSale(IViews views, Artefacts artefacts, IAvatar? avatar, Artefact artefact, Currencies wallet, Action? sold = null) =>
            new(() => "", () =>
            {
                views.NavigateTo(new ArtefactSaleView.VM(artefact, artefacts, avatar, wallet, views, sold));
                return false;
            });

        void CompareWithWallet() => IsTooDear = !isMaxReached() && isTooDear();
    }
}
