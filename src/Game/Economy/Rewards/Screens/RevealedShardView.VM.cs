namespace Brindlefog;

public sealed partial class RevealedShardView
{
    /// <summary>One minion and its shards, as they are now.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>So many call a minion that nobody has yet.</summary>
        const int Recruiting = 5;

        /// <param name="avatars">Know the minion, and whether the player has it.</param>
        /// <param name="shardId">Whose shards they are.</param>
        /// <param name="gainedShards">What comes, or what has just come.</param>
        /// <param name="areCredited">Whether they are among the player's shards already, as after a fight.</param>
        public VM(Avatars avatars, int shardId, int gainedShards, bool areCredited = false)
        {
            var config = avatars.GetConfig(shardId);
            var owned = avatars.FindCollector(shardId);
            var before = Math.Max(0, (owned?.Shards ?? 0) - (areCredited ? gainedShards : 0));
            var requirement = Math.Max(1, owned?.ShardRequirement ?? Recruiting);

            EvolutionLevel = owned?.EvolutionLevel ?? 0;
            (Type, Rarity, Faction) = (config?.Type ?? AvatarType.None, config?.Rarity ?? Rarity.Common, config?.Faction ?? AvatarFaction.None);
            Name = config?.Name;
            Look = config is null ? null : Figures.Find(config.Name, EvolutionLevel);
            ShardsText = gainedShards > 0 ? $"+{gainedShards}" : $"{before} / {requirement}";
            ShardsProgress = (float)before / requirement;
            ExtraShardsProgress = (float)(before + gainedShards) / requirement;
            IsNew = before == 0 || EvolutionLevel == 0 && before < Recruiting && before + gainedShards >= Recruiting;
        }

        public string? Name { get; }

        /// <summary>None for somebody whom this game doesn't know.</summary>
        public FigureLook? Look { get; }

        public int EvolutionLevel { get; }

        /// <summary>The shards that the player had, as a part of what the next step takes.</summary>
        public float ShardsProgress { get; }

        /// <summary>The same with those that come.</summary>
        public float ExtraShardsProgress { get; }

        public string ShardsText { get; }

        public AvatarType Type { get; }

        public Rarity Rarity { get; }

        public AvatarFaction Faction { get; }

        /// <summary>Whether the player had none of its shards before, or has it with these.</summary>
        public bool IsNew { get; }
    }
}
