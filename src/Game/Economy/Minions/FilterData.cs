using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the player has sorted and filtered a list of minions.</summary>
public sealed class FilterData(SortType sortType, AvatarType filterType, AvatarFaction filterFaction)
{
    [JsonPropertyName("sortType")] public SortType SortType { get; set; } = sortType;

    [JsonPropertyName("filterType")] public AvatarType FilterType { get; set; } = filterType;

    [JsonPropertyName("filterFaction")] public AvatarFaction FilterFaction { get; set; } = filterFaction;
}
