using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Saved artefacts that no minion wears.</summary>
public sealed class ArtefactsData
{
    [JsonPropertyName("artefacts")] public List<ArtefactData> Artefacts { get; init; } = [];
}
