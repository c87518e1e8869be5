namespace Brindlefog;

/// <summary>Finds minions in the configuration and creates them: the player's, enemies and summoned helpers.</summary>
public sealed class AvatarGenerator(AvatarsConfig config, ArtefactGenerator artefactGenerator)
{
    readonly ILookup<int, AvatarConfig> configsByShardId =
        config.Avatars.OrderBy(avatar => avatar.EvolutionLevel).ToLookup(avatar => avatar.ShardId);

    public IReadOnlyList<AvatarConfig> AllConfigs => config.Avatars;

    public AvatarCostConfig Costs => config.Costs;

    /// <summary>Minions that can be won in the game, with one entry for each evolution level.</summary>
    public IEnumerable<AvatarConfig> ReceivableConfigs => config.Avatars.Where(avatar => avatar.InGameReceivable);

    public IEnumerable<int> ReceivableShards => ReceivableConfigs.Select(avatar => avatar.ShardId).Distinct();

    public static AvatarData GenerateNew(int shardId, int startShards) => new() { ShardId = shardId, Shards = startShards };

    /// <summary>Returns the <see cref="AvatarConfig.ID"/>; -1 if it isn't configured.</summary>
    public int toIndex(int shardId, int evolutionLevel) => FindConfig(shardId, evolutionLevel)?.ID ?? -1;

    /// <summary>Each argument can combine several flags.</summary>
    /// <param name="all">Whether to include minions that can't be won.</param>
    public List<AvatarConfig> FindConfigs(
        Rarity rarity, AvatarFaction faction, AvatarType type, bool all, bool includePremium) =>
    [
        .. (all ? AllConfigs : ReceivableConfigs).Where(
            avatar => avatar.Fits(rarity, faction, type) && (includePremium || !avatar.Premium)),
    ];

    public List<AvatarConfig> FindConfigs(Rarity rarity, AvatarFaction faction, AvatarType type, int evolution) =>
        [.. FindConfigs(rarity, faction, type, all: false, includePremium: true).Where(avatar => avatar.EvolutionLevel == evolution)];

    /// <summary>Returns the lowest evolution level of a minion.</summary>
    /// <param name="all">Whether to include minions that can't be won.</param>
    public AvatarConfig? GetConfigByShardId(int shardId, bool all) =>
        configsByShardId[shardId].FirstOrDefault(avatar => all || avatar.InGameReceivable);

    /// <exception cref="ArgumentOutOfRangeException">No minion has this name at this level. Upper and lower case
    /// matter.</exception>
    public int NameToShardId(string name, int evolutionLevel) =>
        AllConfigs.FirstOrDefault(avatar => avatar.Name == name && avatar.EvolutionLevel == evolutionLevel)?.ShardId
        ?? throw new ArgumentOutOfRangeException(
            nameof(name), $"No Avatar with name '{name}' and evolution {evolutionLevel} found");

    /// <summary>False if the minion is no longer configured. Saves and other players' data can still contain it.</summary>
    public bool IsConfigured(AvatarData data) => FindProgression(data.ShardId) is not null;

    /// <summary>Creates a minion from saved data, which it changes in place.</summary>
    public Avatar Generate(AvatarData data) => Generate(data, summoner: null);

    public Avatar Generate(
        int shardId, int evolutionLevel, int healthUpgradeLevel, int speedUpgradeLevel, int attackUpgradeLevel,
        int specialUpgradeLevel, List<AvatarEvolutionSpecialData> evolutionSpecials) => Generate(new AvatarData
        {
            ShardId = shardId,
            EvolutionLevel = evolutionLevel,
            HealthUpgradeLevel = healthUpgradeLevel,
            SpeedUpgradeLevel = speedUpgradeLevel,
            AttackUpgradeLevel = attackUpgradeLevel,
            SpecialUpgradeLevel = specialUpgradeLevel,
            EvolutionSpecials = evolutionSpecials,
        });

    public Avatar GenerateSummon(int shardId, int evolutionLevel, int level, ISummoningSource source) => Generate(
        new AvatarData
        {
            ShardId = shardId,
            EvolutionLevel = evolutionLevel,
            HealthUpgradeLevel = level,
            SpeedUpgradeLevel = level,
            AttackUpgradeLevel = level,
            SpecialUpgradeLevel = level,
            // Nobody can buy a second copy of a helper.
            WasSplit = true,
        },
        source);

    /// <summary>
    /// Creates an opponent of the same type, rarity and evolution level, with copies of the artefacts. Each of its stats is 1 to
    /// <paramref name="levelVariance"/> levels lower.
    /// </summary>
    public AvatarData GenerateSimilar(IAvatar avatar, int levelVariance)
    {
        var own = FindConfig(avatar.ShardId, avatar.EvolutionLevel)
            ?? throw new ArgumentException($"No minion with shard id {avatar.ShardId} is configured at evolution level {avatar.EvolutionLevel}.", nameof(avatar));
        var config = ReceivableConfigs
            .Where(other => (other.Type, other.Rarity, other.EvolutionLevel) == (own.Type, own.Rarity, own.EvolutionLevel))
            .Random() ?? own;
        var random = RandomGenerator.Shared;
        // Keep the order of these initializers: the result of a seed depends on the order of the random draws.
        return new AvatarData
        {
            ShardId = config.ShardId,
            EvolutionLevel = config.EvolutionLevel,
            EvolutionSpecials =
            [
                new(special: random.Range(0, 2), evolution: 0, avatar.EvolutionSpecial.EvolutionSpecial1UpgradeLevel),
                new(special: random.Range(0, 2), evolution: 1, avatar.EvolutionSpecial.EvolutionSpecial2UpgradeLevel),
            ],
            HealthUpgradeLevel = Lower(avatar.HealthUpgradeLevel),
            SpeedUpgradeLevel = Lower(avatar.SpeedUpgradeLevel),
            AttackUpgradeLevel = Lower(avatar.AttackUpgradeLevel),
            SpecialUpgradeLevel = Lower(avatar.SpecialUpgradeLevel),
            Artefacts = [.. avatar.Artefacts.Select(artefactGenerator.Generate)],
            UnlockedArtefactSlots = avatar.UnlockedArtefactSlots,
            WasSplit = avatar.WasSplit,
        };

        int Lower(int level) => Math.Max(0, level + random.Range(-levelVariance, 0));
    }

    Avatar Generate(AvatarData data, ISummoningSource? summoner) => new(
        [.. configsByShardId[data.ShardId]],
        data,
        FindProgression(data.ShardId) ?? throw new ArgumentException($"No minion with shard id {data.ShardId} is configured.", nameof(data)),
        config,
        artefactGenerator,
        toIndex,
        summoner);

    AvatarConfig? FindConfig(int shardId, int evolutionLevel) =>
        configsByShardId[shardId].FirstOrDefault(avatar => avatar.EvolutionLevel == evolutionLevel);

    // All evolution levels of a minion use the table of the first one.
    AvatarProgressionConfig? FindProgression(int shardId) => FindConfig(shardId, 0) is { } first
        ? config.Progressions.FirstOrDefault(table => table.Id == first.ProgressionId && table.Levels.Count > 0)
        : null;
}
