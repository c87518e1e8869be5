namespace Brindlefog;

/// <summary>A slot of a mission: its requirement, and the assigned minion.</summary>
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

    /// <summary>Replaces the present minion. Returns false if the new one doesn't meet the requirement.</summary>
    public bool AddAvatar(IAvatar avatar)
    {
        if (!Accepts(avatar))
            return false;
        Avatar = avatar;
        return true;
    }

    public void RemoveAvatar() => Avatar = null;
}
