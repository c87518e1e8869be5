using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The saved minions in the order in which the player got them, and how their list is sorted.</summary>
public sealed class AvatarsData
{
    [JsonPropertyName("avatars")] readonly List<AvatarData> avatars = [];

    public IReadOnlyList<AvatarData> Avatars => avatars;

    [JsonPropertyName("filter")]
    public FilterData FilterData { get; private set; } = new(SortType.Usability, AvatarType.All, AvatarFaction.All);

    public void AddData(AvatarData record) => avatars.Add(record);

    /// <summary>No two games have the same minion, unless one goes on from the other.</summary>
    public bool SharesAnyWith(AvatarsData other) => avatars.Any(own => other.avatars.Exists(its => its.Id == own.Id));
}
