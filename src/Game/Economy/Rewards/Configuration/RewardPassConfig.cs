using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Passes have no weight: the player always gets all of them, not one chosen at random.</summary>
public sealed class RewardPassConfig(PassType[] passIds)
{
    [JsonPropertyName("passIDs")] public PassType[] PassIds { get; } = passIds;
}
