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

        public void Collect()
        {
            var amount = building.Collect();
            if (amount == 0)
                return;
            CurrencyAnimationParticles = (int)Math.Min(amount, MostParticles);
            Give(amount);
            CurrencyAnimationParticles = 0;
        }

        public override void Resume()
        {
            isShown = true;
            Update(building.Amount, building.StorageUpgradeLevel);
        }

        public override void Pause() => isShown = false;

        void Give(long amount)
        {
            Currency? currency = building.Makes switch
            {
                Building.Yield.Gold => Currency.Gold,
                Building.Yield.Diamond => Currency.Diamond,
                Building.Yield.Soul => Currency.Soul,
                Building.Yield.Portal => Currency.Portal,
                _ => null,
            };
            if (currency is { } paid)
                game.Features.Currencies.Add(paid, amount);
            for (var i = 0; i < amount && building.Makes == Building.Yield.Artefact; i++)
                game.Features.Rewards.Enqueue(ArtefactRewardGenerationData.Random());
            for (var i = 0; i < amount && building.Makes == Building.Yield.Trap; i++)
                game.Features.Rewards.Enqueue(new RewardTrapConfig(game.Features.Traps.GenerateRandomTrap().Id, 1, 1));
            game.Features.RequestSave();
        }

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
            AmountText = $"{Stringonicer.MakeFancyNumberString(whole)}/{Stringonicer.MakeFancyNumberString(storage)}";
            Heap = whole == 0 ? 0 : whole >= storage ? 3 : whole * 3 <= storage ? 1 : 2;
        }
    }
}
