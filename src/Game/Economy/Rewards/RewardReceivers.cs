namespace Brindlefog;

// What the reward queue needs of features outside the economy.

public interface ITrapStock
{
    void GainTrap(RewardTrapConfig trap);

    /// <summary>Null if the trap is no longer configured.</summary>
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
