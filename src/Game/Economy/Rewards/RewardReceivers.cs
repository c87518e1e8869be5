namespace Brindlefog;

// Features that get rewards and are not part of the economy, as the reward queue needs them.

public interface ITrapStock
{
    void GainTrap(RewardTrapConfig trap);

    /// <summary>None where this kind no longer exists.</summary>
    TrapConfig? Find(int id);
}

public interface IProfileUnlocks
{
    void UnlockProfilePicture(int pictureId);

    void UnlockProfileFrame(int frameId);
}

public interface IPassUnlocks
{
    void UnlockPass(PassType pass);
}
