using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What all ranks get from the one after the bracket before up to this one. Rank -1 takes all the rest.</summary>
public sealed class RankedEventReward(int rank, RewardConfig rewardConfig)
{
    RankedEventReward() : this(0, new()) { }

    [JsonPropertyName("rank")] public int Rank { get; } = rank;

    [JsonPropertyName("reward")] public RewardConfig RewardConfig { get; } = rewardConfig;

    public bool Covers(int playerRank) => Rank == -1 || Rank >= playerRank;
}
