using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The prize for all ranks after the previous entry up to this one. Rank -1 covers all further ranks.</summary>
public sealed class RankedEventReward(int rank, RewardConfig rewardConfig)
{
    /// <summary>Used by the JSON serializer, so that a prize without a reward is empty and not null.</summary>
    RankedEventReward() : this(0, new()) { }

    [JsonPropertyName("rank")] public int Rank { get; } = rank;

    [JsonPropertyName("reward")] public RewardConfig RewardConfig { get; } = rewardConfig;

    public bool Covers(int playerRank) => Rank == -1 || Rank >= playerRank;
}
