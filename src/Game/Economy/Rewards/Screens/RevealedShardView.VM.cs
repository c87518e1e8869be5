namespace Brindlefog;

public sealed partial class RevealedShardView
{
    /// <summary>A minion and its shards. The values don't change any more.</summary>
    public sealed class VM : ViewModel
    {
        /// <param name="gainedShards">The shards that the player gets, or has just got.</param>
        /// <param name="areCredited">Whether the player's shards already include them, as after a fight.</param>
        public VM(Avatars avatars, int shardId, int gainedShards, bool areCredited = false)
        {
            var config = avatars.GetConfig(shardId);
            var owned = avatars.FindShardReceiver(shardId);
            var previousShards = Math.Max(0, (owned?.Shards ?? 0) - (areCredited ? gainedShards : 0));
            var requirement = Math.Max(1, owned?.ShardRequirement ?? ShardData.ShardsToRecruit);

            EvolutionLevel = owned?.EvolutionLevel ?? 0;
            (Type, Rarity, Faction) = (config?.Type ?? AvatarType.None, config?.Rarity ?? Rarity.Common, config?.Faction ?? AvatarFaction.None);
            Name = config?.Name;
            Look = config is null ? null : Figures.Find(config.Name, EvolutionLevel);
            ShardsText = gainedShards > 0 ? $"+{gainedShards}" : $"{previousShards} / {requirement}";
            ShardsProgress = (float)previousShards / requirement;
            ExtraShardsProgress = (float)(previousShards + gainedShards) / requirement;
            var isRecruitedNow = EvolutionLevel == 0 && previousShards < ShardData.ShardsToRecruit && previousShards + gainedShards >= ShardData.ShardsToRecruit;
            IsNew = previousShards == 0 || isRecruitedNow;
        }

        /// <summary>A localization key. Null if the minion isn't configured.</summary>
        public string? Name { get; }

        /// <summary>Null if the minion isn't configured.</summary>
        public FigureLook? Look { get; }

        public int EvolutionLevel { get; }

        /// <summary>The player's previous shards, as a fraction of the next threshold.</summary>
        public float ShardsProgress { get; }

        /// <summary>The same including the new shards.</summary>
        public float ExtraShardsProgress { get; }

        public string ShardsText { get; }

        public AvatarType Type { get; }

        public Rarity Rarity { get; }

        public AvatarFaction Faction { get; }

        /// <summary>True if the player had no shards of the minion before, or recruits it with these.</summary>
        public bool IsNew { get; }
    }
}
