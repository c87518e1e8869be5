using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Which skill a minion chose after an evolution, and how far it has come.</summary>
public sealed class AvatarEvolutionSpecialData(int special, int evolution, int level)
{
    /// <summary>Place among the skills to choose from.</summary>
    [JsonPropertyName("special")] public int Special { get; set; } = special;

    [JsonPropertyName("level")] public int Level { get; set; } = level;

    /// <summary>0 for the skill of the first evolution, 1 for that of the second.</summary>
    [JsonPropertyName("evolution")] public int Evolution { get; set; } = evolution;
}
