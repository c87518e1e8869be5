using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Shards that the player will get. Their minion is drawn from the seed when they are shown, with the same result after a
/// restart.
/// </summary>
public sealed class ShardRewardGenerationData : SeededReward
{
    public const int DefaultRerolls = 3;
    public const int MaxRetries = 100;

    ShardRewardGenerationData() { }

    /// <summary>The entry that was drawn last, or at first the one that the reward was created from.</summary>
    [JsonPropertyName("avatar")] public RewardAvatarConfig? Avatar { get; private set; }

    /// <summary>Replaces the list of possible rewards: the shards of one minion, or of any that fits.</summary>
    [JsonPropertyName("fixedShardReward")] public ShardData? FixedShardReward { get; private init; }

    [JsonPropertyName("possibleRewards")] public RewardAvatarConfig[] PossibleRewards { get; private init; } = [];

    protected override int MaxRerolls => DefaultRerolls;

    public static ShardRewardGenerationData WithReroll(RewardAvatarConfig avatar, IEnumerable<RewardAvatarConfig> possibleRewards)
    {
        RewardAvatarConfig[] possible = [.. possibleRewards];
        var isCertain = possible.Length < 2 || (avatar.NamesOneMinion && possible.All(entry => entry.Weight == 0));
        return new()
        {
            Seed = RandomSeed.Next(),
            Avatar = avatar,
            PossibleRewards = possible,
            Rerolls = isCertain ? NoRerolls : DefaultRerolls,
        };
    }

    public static ShardRewardGenerationData WithoutReroll(ShardData fixedShardReward) =>
        new() { Seed = RandomSeed.Next(), FixedShardReward = fixedShardReward, Rerolls = NoRerolls };

    /// <summary>Null only if the configuration has no minion that can be won.</summary>
    /// <param name="previousShardData">Shown before a reroll. The same minion isn't drawn again.</param>
    public ShardData? GenerateShard(Avatars avatars, ShardData? previousShardData = null) =>
        FixedShardReward is { } certain
            ? GenerateFixed(avatars, certain, previousShardData?.ShardId)
            : GeneratePossible(avatars, previousShardData?.ShardId);

    static ShardData? CreateShardData(AvatarConfig? config, int amount) =>
        config is null ? null : new ShardData(config.Faction, config.Rarity, config.Type, config.ShardId, amount);

    ShardData? GenerateFixed(Avatars avatars, ShardData certain, int? excluded)
    {
        if (certain.ShardId != ShardData.AnyMinion && avatars.GetConfig(certain.ShardId) is not null)
            return certain;
        var pack = new ShardPackConfig(certain.Rarity, certain.Faction, certain.Type, certain.Amount);
        List<AvatarConfig> candidates = [.. avatars.GetPackContent(pack).Where(config => config.ShardId != excluded)];
        RandomGenerator.Shared.Seed(Seed);
        if (certain.ShardId == ShardData.AnyMinion && candidates.Count > 0)
            return CreateShardData(candidates.Random(), certain.Amount);
        Log.Warning($"No Minion found for Rarity: '{certain.Rarity}', Faction: '{certain.Faction}', Type: '{certain.Type}' "
            + $"with excluded Id: '{excluded}'");
        return GenerateAny(avatars, certain.Rarity, certain.Amount);
    }

    ShardData? GeneratePossible(Avatars avatars, int? excluded)
    {
        if ((Avatar ?? PossibleRewards.FirstOrDefault()) is not { } entry)
            return null;
        AvatarConfig? config = null;
        var seed = Seed;
        for (var draw = 0; draw < MaxRetries && (config is null || config.ShardId == excluded); draw++)
        {
            seed = Seed + draw;
            RandomGenerator.Shared.Seed(seed);
            if (PossibleRewards.Any(possible => possible.Weight != 0))
                entry = Rewards.randomWeighted(PossibleRewards, seed)[0];
            config = entry.NamesOneMinion
                ? avatars.GetConfig(entry.ShardId)
                : avatars.GetRandomAvatarForPack(new ShardPackConfig(entry.Rarity, entry.Faction, entry.Type, entry.Amount));
        }
        Avatar = entry;
        if (config is null)
            return GenerateAny(avatars, entry.Rarity, entry.Amount);
        // After a restart the excluded minion is unknown, so the saved seed must give this result with its first draw.
        Seed = seed;
        return CreateShardData(config, entry.Amount);
    }

    // A minion can leave the configuration while its shards are queued. The player then gets shards of its rarity, or of any.
    ShardData? GenerateAny(Avatars avatars, Rarity rarity, int amount)
    {
        RandomGenerator.Shared.Seed(Seed);
        var config = avatars.GetRandomAvatarForPack(new ShardPackConfig(rarity, AvatarFaction.All, AvatarType.All, amount))
            ?? avatars.GetRandomAvatarForPack(new ShardPackConfig(Rarity.All, AvatarFaction.All, AvatarType.All, amount));
        return CreateShardData(config, amount);
    }
}
