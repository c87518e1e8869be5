namespace Brindlefog;

/// <summary>Shards of a kind: the frame tells the faction, the gem the rarity, the corner the type.</summary>
public sealed class RewardShardView : View<RewardShardView.VM>
{
    readonly Card card = new() { ShownAt = .7f };

    public RewardShardView() => Children = [card];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        (card.Rarity, card.Faction, card.Caption) = (viewModel.Rarity, viewModel.Faction, viewModel.Amount);
        card.Show(new Icon("shard", 120) { PinnedTo = Anchors.Center });
    }

    public sealed class VM(AvatarFaction faction, Rarity rarity, AvatarType type, int amount) : ViewModel
    {
        public VM(ShardPackConfig pack) : this(pack.Faction, pack.Rarity, pack.Type, pack.Amount)
        {
        }

        public AvatarFaction Faction => faction;

        public Rarity Rarity => rarity;

        public AvatarType Type => type;

        /// <summary>Nothing for a single one.</summary>
        public string Amount => amount > 1 ? $"x{amount}" : "";
    }
}
