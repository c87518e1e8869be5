using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The wheel of fortune: how often a spin is free, and what can be won.</summary>
public sealed class DailySpinConfig
{
    /// <summary>Minutes from one free spin to the next.</summary>
    [JsonPropertyName("timeToNextSpin")] public double TimeToNextSpin { get; init; }

    /// <summary>Minutes until there are new advertisements, after all have been watched.</summary>
    [JsonPropertyName("timeToNextAd")] public double TimeToNextAd { get; init; }

    /// <summary>Number of advertisements before a pause. Each gives one spin.</summary>
    [JsonPropertyName("numberOfAdSpins")] public int NumberOfAds { get; init; }

    /// <summary>Diamonds for a spin if there is no advertisement.</summary>
    [JsonPropertyName("fallbackDiamondCost")] public int FallbackDiamondCost { get; init; }

    /// <summary>Diamonds for using all spins at once, in addition to the spins.</summary>
    [JsonPropertyName("spinAllDiamondCost")] public int SpinAllDiamondCost { get; init; }

    /// <summary>The segments of the wheel, counter-clockwise.</summary>
    [JsonPropertyName("spinRewards")] public IReadOnlyList<SpinReward> Rewards { get; init; } = [];
}

/// <param name="currency">What the segment pays.</param>
/// <param name="chance">Weight in the draw: twice as much is drawn twice as often.</param>
public sealed class SpinReward(Currency currency, int amount, int chance)
{
    [JsonPropertyName("spinItemID")] public Currency Currency { get; } = currency;

    [JsonPropertyName("rewardAmount")] public int Amount { get; } = amount;

    [JsonPropertyName("chance")] public int Chance { get; } = chance;
}
