using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Passes are never drawn, always given.</summary>
public sealed class RewardPassConfig(PassType[] passIds)
{
    [JsonPropertyName("passIDs")] public PassType[] PassIds { get; } = passIds;
}
