namespace Brindlefog;

public sealed partial class BuildingCollectView
{
    /// <summary>The storage of a room. Only updated while it is shown, because the amount changes in every frame.</summary>
    public sealed class VM : ViewModel
    {
        public const int MaxFillLevel = 3;

        const int MaxParticles = 50;

        /// <summary>The smallest visible change of the progress bar.</summary>
        const float MinProgressChange = .005f;

        readonly Building building;
        readonly ProductionDependencies dependencies;
        (long Amount, int Storage) shownAmounts;
        bool isShown;

        public VM(Building building, ProductionDependencies dependencies)
        {
            (this.building, this.dependencies) = (building, dependencies);
            observe(building, its => Update(its.Amount, its.StorageUpgradeLevel));
        }

        public Building.ProductType Product => building.Product;

        public string AmountText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0 to 1.</summary>
        public float ProgressValue { get; private set => setProperty(ref field, value); }

        /// <summary>Selects the picture of the storage, from 0 for empty to <see cref="MaxFillLevel"/> for full.</summary>
        public int FillLevel { get; private set => setProperty(ref field, value); }

        /// <summary>The number of coins that fly to the player's balance.</summary>
        public int CurrencyAnimationParticles { get; private set => setProperty(ref field, value); }

        /// <summary>Starts the coins before the balance changes, so that it counts up when they arrive.</summary>
        public void Collect()
        {
            CurrencyAnimationParticles = (int)Math.Min((long)building.Amount, MaxParticles);
            Harvest.Collect(building, dependencies.Features);
            // So that the same number is a change the next time.
            CurrencyAnimationParticles = 0;
        }

        public override void Resume()
        {
            isShown = true;
            Update(building.Amount, building.StorageUpgradeLevel);
        }

        public override void Pause() => isShown = false;

        void Update(double amount, int storageLevel)
        {
            if (!isShown)
                return;
            var storage = building.StorageAtLevel(storageLevel);
            var progress = (float)(amount / storage);
            if (progress >= 1 || MathF.Abs(progress - ProgressValue) >= MinProgressChange)
                ProgressValue = progress;
            var wholeAmount = (long)amount;
            if (shownAmounts == (wholeAmount, storage))
                return;
            shownAmounts = (wholeAmount, storage);
            AmountText = $"{Stringonicer.MakePreciseNumberString(wholeAmount)}/{Stringonicer.MakePreciseNumberString(storage)}";
            FillLevel = wholeAmount == 0 ? 0 : wholeAmount >= storage ? MaxFillLevel : wholeAmount * 3 <= storage ? 1 : 2;
        }
    }
}
