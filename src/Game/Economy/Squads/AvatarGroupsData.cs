using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The player's squads by index, and which of them fight in raids and in the arena.</summary>
public sealed class AvatarGroupsData
{
    const int LastGroup = 3;

    [JsonPropertyName("groups")] readonly List<AvatarGroupData> groups = [];

    public AvatarGroupsData() { }

    public AvatarGroupsData(List<AvatarGroupData> groups, int raidGroupIndex, int pvpGroupIndex)
    {
        this.groups = groups;
        RaidGroupIndex = raidGroupIndex;
        PvPGroupIndex = pvpGroupIndex;
    }

    public IReadOnlyList<AvatarGroupData> Groups => groups;

    [JsonPropertyName("raidGroupIndex")]
    public int RaidGroupIndex { get; set => field = Math.Clamp(value, 0, LastGroup); }

    [JsonPropertyName("pvpGroupIndex")]
    public int PvPGroupIndex { get; private set => field = Math.Clamp(value, 0, LastGroup); } = LastGroup;

    public AvatarGroupData RaidGroup => this[RaidGroupIndex];

    public AvatarGroupData PvPGroup => this[PvPGroupIndex];

    /// <summary>Creates the squad if it doesn't exist yet.</summary>
    public AvatarGroupData this[int index]
    {
        get
        {
            while (index >= groups.Count)
                groups.Add(new AvatarGroupData());
            return groups[index];
        }
    }
}
