namespace Brindlefog;

/// <summary>Everything that waits for the player and needs no card of its own. It comes together, and is taken together.</summary>
public sealed record Chest(
    IReadOnlyList<CurrencyData> Money, IReadOnlyList<RewardAdFreeTimeConfig> Quiet,
    IReadOnlyList<RewardProfileConfig> Pictures, IReadOnlyList<RewardPassConfig> Passes);
