using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A squad: its members and their places before a fight.</summary>
public sealed class AvatarGroupData
{
    [JsonPropertyName("members")] readonly List<AvatarGroupEntry> members;

    public AvatarGroupData() : this([]) { }

    public AvatarGroupData(List<AvatarGroupEntry> members) => this.members = members;

    public IEnumerable<string> AvatarIDs => members.Select(entry => entry.AvatarID);

    public IReadOnlyList<AvatarGroupEntry> Members => members;

    /// <summary>-1 if the minion isn't in the squad.</summary>
    public int GetPlacement(IAvatar avatar) => Find(avatar.Id)?.Placement ?? -1;

    /// <summary>Moves a member. Another one at the same place isn't moved.</summary>
    public void Place(IAvatar avatar, int placement) => Find(avatar.Id)?.Placement = placement;

    public void AddEntry(IAvatar avatar, int placement) => AddEntry(new AvatarGroupEntry(avatar.Id, placement));

    public void AddEntry(AvatarGroupEntry entry)
    {
        if (Find(entry.AvatarID) is null)
            members.Add(entry);
    }

    /// <summary>Adds the minion at the first free place, or at place 0 if there is none.</summary>
    public void AddEntry(IAvatar avatar, Func<int> getMaxPlacements)
    {
        if (Find(avatar.Id) is not null)
            return;
        var taken = members.Select(entry => entry.Placement).ToHashSet();
        AddEntry(avatar, Enumerable.Range(0, getMaxPlacements()).FirstOrDefault(placement => !taken.Contains(placement)));
    }

    public void RemoveAll() => members.Clear();

    public void RemoveEntry(IAvatar avatar)
    {
        if (Find(avatar.Id) is { } entry)
            members.Remove(entry);
    }

    /// <summary>Both squads share the entries afterwards: a member that moves in one moves in the other.</summary>
    public void CopyMembersToGroup(AvatarGroupData other)
    {
        foreach (var entry in members)
            other.AddEntry(entry);
    }

    AvatarGroupEntry? Find(string avatarId) => members.Find(entry => entry.AvatarID == avatarId);
}

public sealed class AvatarGroupEntry(string avatarID = "", int placement = 0)
{
    [JsonPropertyName("avatarID")] public string AvatarID { get; } = avatarID;

    /// <summary>One of the 22 places on its side of the battlefield, from 0.</summary>
    [JsonPropertyName("placement")] public int Placement { get; set; } = placement;
}
