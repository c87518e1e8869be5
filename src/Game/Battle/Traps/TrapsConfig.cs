/*
 * Holds the trap kinds read from JSON, by default none.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TrapsConfig
{
    [JsonPropertyName("traps")] public IReadOnlyList<TrapConfig> Traps { get; init; } = [];
}
