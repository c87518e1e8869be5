namespace Brindlefog;

/// <summary>The small card of a minion, in every list of minions.</summary>
public sealed class AvatarSmallCardView : View<AvatarSmallCardView.VM>
{
    public AvatarSmallCardView()
    {
        Children = [Card];
        Observe(vm =>
        {
            Card.Minion = Figures.Find(vm.Name, vm.EvolutionLevel);
            Card.Stars = vm.EvolutionLevel;
        });
        Observe(vm => Card.Shards = vm.ShardsText);
        Observe(vm => Card.ShardsProgress = vm.ShardsProgress);
        Observe(vm => Card.HasTooManyShards = vm.HasTooManyCards);
        Observe(vm => (Card.Rarity, Card.Faction, Card.Type) = (vm.Rarity, vm.Faction, vm.Type));
    }

    /// <summary>Public, so that lists can add badges to it.</summary>
    public MinionCard Card { get; } = new();

    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;

        public VM(IAvatar avatar)
        {
            this.avatar = avatar;
            observe(avatar, its => EvolutionLevel = its.EvolutionLevel);
            observe(avatar, its => UpdateShards(its.Shards, its.ShardRequirement));
            if (avatar is IShardLimitedAvatar limited)
            {
                observe(
                    limited, () => HasTooManyCards = limited.HasTooManyShards,
                    nameof(IShardLimitedAvatar.MaxSlotCards), nameof(IShardLimitedAvatar.HasTooManyShards));
            }
        }

        public string Name => avatar.Name;

        public Rarity Rarity => avatar.Rarity;

        public AvatarFaction Faction => avatar.Faction;

        public AvatarType Type => avatar.Type;

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        public string ShardsText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>0 to 1. Above 1 if the minion has more shards than the last threshold.</summary>
        public float ShardsProgress { get; private set => setProperty(ref field, value); }

        /// <summary>True if the minion has more shards than allowed in the slot that the player is filling.</summary>
        public bool HasTooManyCards { get; private set => setProperty(ref field, value); }

        void UpdateShards(int shards, int requirement)
        {
            ShardsText = $"{shards}/{requirement}";
            ShardsProgress = requirement > 0 ? (float)shards / requirement : 1;
        }
    }
}
