namespace Brindlefog;

/// <summary>Queued rewards that need no card of their own. They are shown and taken together.</summary>
public sealed record Chest(
    IReadOnlyList<CurrencyData> Money, IReadOnlyList<RewardAdFreeTimeConfig> AdFreeTime,
    IReadOnlyList<RewardProfileConfig> ProfileRewards, IReadOnlyList<RewardPassConfig> Passes);
