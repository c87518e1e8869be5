using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The skills from which the player chooses one after an evolution.</summary>
public sealed class EvolutionSpecialSelection
{
    public EvolutionSpecialSelection() { }

    public EvolutionSpecialSelection(params ActionConfig?[] actions) => Actions = actions!;

    /// <summary>Null entries are left out.</summary>
    [JsonPropertyName("actions")]
    public IReadOnlyList<ActionConfig> Actions { get; init => field = [.. value.Where(action => action is not null)]; } = [];

    // Enough for foreach. With IEnumerable the JSON serializer would write an array instead of an object.
    public IEnumerator<ActionConfig> GetEnumerator() => Actions.GetEnumerator();
}
