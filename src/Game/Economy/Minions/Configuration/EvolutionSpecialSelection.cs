using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The skills among which a player chooses one when a minion has evolved.</summary>
public sealed class EvolutionSpecialSelection
{
    public EvolutionSpecialSelection() { }

    public EvolutionSpecialSelection(params ActionConfig?[] actions) => Actions = actions!;

    [JsonPropertyName("actions")]
    public IReadOnlyList<ActionConfig> Actions { get; init => field = [.. value.Where(action => action is not null)]; } = [];

    // Enough for foreach. With the interface, JSON would write a bare list.
    public IEnumerator<ActionConfig> GetEnumerator() => Actions.GetEnumerator();
}
