namespace Brindlefog;

/// <summary>Knows all minions there are, and makes them: owned ones, enemies, helpers.</summary>
public sealed class AvatarGenerator(AvatarsConfig config, ArtefactGenerator artefactGenerator)
{
    readonly ILookup<int, AvatarConfig> stepsByShardId =
        config.Avatars.OrderBy(avatar => avatar.EvolutionLevel).ToLookup(avatar => avatar.ShardId);

    public IReadOnlyList<AvatarConfig> AllConfigs => config.Avatars;

    public AvatarCostConfig Costs => config.Costs;

    /// <summary>The minions that can be won in play, at every step.</summary>
    public IEnumerable<AvatarConfig> ReceivableConfigs => config.Avatars.Where(avatar => avatar.InGameReceivable);

    public IEnumerable<int> ReceivableShards => ReceivableConfigs.Select(avatar => avatar.ShardId).Distinct();

    /// <summary>A new minion with so many shards.</summary>
    public static AvatarData GenerateNew(int shardId, int startShards) => new() { ShardId = shardId, Shards = startShards };

    /// <summary>Place in the collection, -1 for what isn't configured.</summary>
    public int toIndex(int shardId, int evolutionLevel) => FindStep(shardId, evolutionLevel)?.ID ?? -1;

    /// <summary>Minions whose rarity, faction and type lie within the given ones.</summary>
    /// <param name="all">Also those that cannot be won.</param>
    public List<AvatarConfig> FindConfigs(
        Rarity rarity, AvatarFaction faction, AvatarType type, bool all, bool includePremium) =>
    [
        .. (all ? AllConfigs : ReceivableConfigs).Where(
            avatar => avatar.Fits(rarity, faction, type) && (includePremium || !avatar.Premium)),
    ];

    public List<AvatarConfig> FindConfigs(Rarity rarity, AvatarFaction faction, AvatarType type, int evolution) =>
        [.. FindConfigs(rarity, faction, type, false, true).Where(avatar => avatar.EvolutionLevel == evolution)];

    public AvatarConfig? GetConfigByShardId(int shardId, bool all) =>
        (all ? AllConfigs : ReceivableConfigs).FirstOrDefault(avatar => avatar.ShardId == shardId);

    /// <exception cref="ArgumentOutOfRangeException">Whoever wrote the name made a mistake. Upper and lower case count.</exception>
    public int NameToShardId(string name, int evolutionLevel) =>
        AllConfigs.FirstOrDefault(avatar => avatar.Name == name && avatar.EvolutionLevel == evolutionLevel)?.ShardId
        ?? throw new ArgumentOutOfRangeException(
            nameof(name), $"No Avatar with name '{name}' and evolution {evolutionLevel} found");

    /// <summary>Whether the configuration still has the minion. Saves and other players may name one that it hasn't.</summary>
    public bool Knows(AvatarData data) => FindLevels(data.ShardId) is not null;

    /// <summary>The minion of a saved record, which it changes in place.</summary>
    public Avatar Generate(AvatarData data) => Generate(data, null);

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

    /// <summary>A helper who is there for one fight.</summary>
    public Avatar GenerateSummon(int shardId, int evolutionLevel, int level, ISummoningSource source) => Generate(
        new AvatarData
        {
            ShardId = shardId,
            EvolutionLevel = evolutionLevel,
            HealthUpgradeLevel = level,
            SpeedUpgradeLevel = level,
            AttackUpgradeLevel = level,
            SpecialUpgradeLevel = level,
            WasSplit = true,
        },
        source);

    /// <summary>
    /// An opponent like the given minion: of its type, rarity and step, up to so many levels below it, with copies of its
    /// artefacts.
    /// </summary>
    public AvatarData GenerateSimilar(IAvatar avatar, int levelVariance)
    {
        var own = FindStep(avatar.ShardId, avatar.EvolutionLevel)
            ?? throw new ArgumentException($"No minion {avatar.ShardId} at step {avatar.EvolutionLevel}.", nameof(avatar));
        var config = ReceivableConfigs
            .Where(other => (other.Type, other.Rarity, other.EvolutionLevel) == (own.Type, own.Rarity, own.EvolutionLevel))
            .Random() ?? own;
        var random = RandomGenerator.Shared;
        // Initializers run in this order, and seeded opponents rely on the order of the draws.
        return new AvatarData
        {
            ShardId = config.ShardId,
            EvolutionLevel = config.EvolutionLevel,
            EvolutionSpecials =
            [
                new(random.Range(0, 2), 0, avatar.EvolutionSpecial.EvolutionSpecial1UpgradeLevel),
                new(random.Range(0, 2), 1, avatar.EvolutionSpecial.EvolutionSpecial2UpgradeLevel),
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
        [.. stepsByShardId[data.ShardId]],
        data,
        FindLevels(data.ShardId) ?? throw new ArgumentException($"No minion {data.ShardId} is configured.", nameof(data)),
        config,
        artefactGenerator,
        toIndex,
        summoner);

    AvatarConfig? FindStep(int shardId, int evolutionLevel) =>
        stepsByShardId[shardId].FirstOrDefault(avatar => avatar.EvolutionLevel == evolutionLevel);

    // All steps of a minion grow by the table of its first one.
    AvatarProgressionConfig? FindLevels(int shardId) => FindStep(shardId, 0) is { } first
        ? config.Progressions.FirstOrDefault(table => table.Id == first.ProgressionId && table.Levels.Count > 0)
        : null;
}
