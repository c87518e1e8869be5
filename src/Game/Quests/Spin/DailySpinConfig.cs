using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The wheel of the fair: how often it may be turned, and what it pays.</summary>
public sealed class DailySpinConfig
{
    /// <summary>Minutes from one free spin to the next.</summary>
    [JsonPropertyName("timeToNextSpin")] public double TimeToNextSpin { get; init; }

    /// <summary>Minutes that the advertisements rest when all have been watched.</summary>
    [JsonPropertyName("timeToNextAd")] public double TimeToNextAd { get; init; }

    /// <summary>So many can be watched before they rest, for a spin each.</summary>
    [JsonPropertyName("numberOfAdSpins")] public int NumberOfAds { get; init; }

    /// <summary>For a spin when there is no advertisement.</summary>
    [JsonPropertyName("fallbackDiamondCost")] public int FallbackDiamondCost { get; init; }

    /// <summary>For the comfort of using up all spins at once.</summary>
    [JsonPropertyName("spinAllDiamondCost")] public int SpinAllDiamondCost { get; init; }

    /// <summary>The wheel's boards, against the clock.</summary>
    [JsonPropertyName("spinRewards")] public IReadOnlyList<SpinReward> Rewards { get; init; } = [];
}

/// <param name="currency">What a board pays.</param>
/// <param name="amount">How much of it.</param>
/// <param name="chance">Twice as much comes twice as often.</param>
public sealed class SpinReward(Currency currency, int amount, int chance)
{
    [JsonPropertyName("spinItemID")] public Currency Currency { get; } = currency;

    [JsonPropertyName("rewardAmount")] public int Amount { get; } = amount;

    [JsonPropertyName("chance")] public int Chance { get; } = chance;
}
