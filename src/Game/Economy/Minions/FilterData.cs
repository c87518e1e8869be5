using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the player wants a list of minions sorted and filtered.</summary>
public sealed class FilterData(SortType sortType, AvatarType filterType, AvatarFaction filterFaction)
{
    [JsonPropertyName("sortType")] public SortType SortType { get; set; } = sortType;

    [JsonPropertyName("filterType")] public AvatarType FilterType { get; set; } = filterType;

    [JsonPropertyName("filterFaction")] public AvatarFaction FilterFaction { get; set; } = filterFaction;
}
