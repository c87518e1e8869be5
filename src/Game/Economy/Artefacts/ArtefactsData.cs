using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The saved artefacts that nobody wears.</summary>
public sealed class ArtefactsData
{
    [JsonPropertyName("artefacts")] public List<ArtefactData> Artefacts { get; init; } = [];
}
