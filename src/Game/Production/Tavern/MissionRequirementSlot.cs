namespace Brindlefog;

/// <summary>A chair at a mission's table, and who sits on it.</summary>
public sealed class MissionRequirementSlot(MissionRequirementSlotData data) : ViewModel
{
    public MissionRequirement Requirement => data.Requirement;

    public IAvatar? Avatar
    {
        get;
        private set
        {
            data.AvatarId = value?.Id;
            setProperty(ref field, value);
        }
    }

    public bool IsEmpty => Avatar is null;

    public bool Accepts(IAvatar avatar) => Requirement.IsMetBy(avatar);

    /// <summary>Whoever sat there leaves. False for somebody who isn't asked for.</summary>
    public bool AddAvatar(IAvatar avatar)
    {
        if (!Accepts(avatar))
            return false;
        Avatar = avatar;
        return true;
    }

    public void RemoveAvatar() => Avatar = null;
}
