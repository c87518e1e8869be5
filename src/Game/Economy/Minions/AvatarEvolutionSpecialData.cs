using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The skill that was chosen after an evolution, and its upgrade level.</summary>
public sealed class AvatarEvolutionSpecialData(int special, int evolution, int level)
{
    /// <summary>Index in <see cref="EvolutionSpecialSelection.Actions"/>.</summary>
    [JsonPropertyName("special")] public int Special { get; set; } = special;

    [JsonPropertyName("level")] public int Level { get; set; } = level;

    /// <summary>0 for the first evolution, 1 for the second.</summary>
    [JsonPropertyName("evolution")] public int Evolution { get; set; } = evolution;
}
