using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The price of one type of skill in evolution stones, before the multipliers of <see cref="SpecializationConfig"/>.
/// </summary>
public sealed class AbilityCostConfig(ActionType type, int redStoneCost, int blueStoneCost, int yellowStoneCost)
{
    [JsonPropertyName("type")] public ActionType Type { get; } = type;

    [JsonPropertyName("redStoneCost")] public int RedStoneCost { get; } = redStoneCost;

    [JsonPropertyName("blueStoneCost")] public int BlueStoneCost { get; } = blueStoneCost;

    [JsonPropertyName("yellowStoneCost")] public int YellowStoneCost { get; } = yellowStoneCost;
}
