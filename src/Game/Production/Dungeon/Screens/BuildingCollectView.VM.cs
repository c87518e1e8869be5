namespace Brindlefog;

public sealed partial class BuildingCollectView
{
    /// <summary>What lies in the store of a room. It works nothing out while nobody looks: stores change in every frame.</summary>
    public sealed class VM : ViewModel
    {
        const int MostParticles = 50;

        /// <summary>A change of the bar that can be seen.</summary>
        const float Step = .005f;

        readonly Building building;
        readonly ProductionSurroundings game;
        (long, int) shown;
        bool isShown;

        public VM(Building building, ProductionSurroundings game)
        {
            (this.building, this.game) = (building, game);
            follow(building, its => Update(its.Amount, its.StorageUpgradeLevel));
        }

        public Building.Yield Makes => building.Makes;

        public string AmountText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0 to 1.</summary>
        public float ProgressValue { get; private set => setProperty(ref field, value); }

        /// <summary>How much there is to see of it in the room, from 0 for nothing to 3 for a full store.</summary>
        public int Heap { get; private set => setProperty(ref field, value); }

        /// <summary>So many coins are on their way to the purse.</summary>
        public int CurrencyAnimationParticles { get; private set => setProperty(ref field, value); }

        /// <summary>The coins must know their way before the purse has them.</summary>
        public void Collect()
        {
            CurrencyAnimationParticles = (int)Math.Min((long)building.Amount, MostParticles);
            Harvest.Collect(building, game.Features);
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
            if (progress >= 1 || MathF.Abs(progress - ProgressValue) >= Step)
                ProgressValue = progress;
            var whole = (long)amount;
            if (shown == (whole, storage))
                return;
            shown = (whole, storage);
            AmountText = $"{Stringonicer.MakeCloseNumberString(whole)}/{Stringonicer.MakeCloseNumberString(storage)}";
            Heap = whole == 0 ? 0 : whole >= storage ? 3 : whole * 3 <= storage ? 1 : 2;
        }
    }
}
