using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The player's saved minions, oldest first, and how their list is sorted and filtered.</summary>
public sealed class AvatarsData
{
    [JsonPropertyName("avatars")] readonly List<AvatarData> avatars = [];

    public IReadOnlyList<AvatarData> Avatars => avatars;

    [JsonPropertyName("filter")]
    public FilterData FilterData { get; private set; } = new(SortType.Usability, AvatarType.All, AvatarFaction.All);

    public void AddData(AvatarData record) => avatars.Add(record);

    /// <summary>True if both come from the same game, because the ids of minions are unique.</summary>
    public bool SharesAnyWith(AvatarsData other) => avatars.Any(own => other.avatars.Exists(its => its.Id == own.Id));
}
