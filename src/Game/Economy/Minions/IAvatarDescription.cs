namespace Brindlefog;

/// <summary>The stats that screens show of a minion, owned or not.</summary>
public interface IAvatarDescription
{
    float HealthValueAtCurrentLevel { get; }

    float HealthValueAtNextLevel { get; }

    float HealthValueAtLevel(int level);

    float SpeedValueAtCurrentLevel { get; }

    float SpeedValueAtNextLevel { get; }

    float SpeedValueAtLevel(int level);

    IAction AttackActionAtCurrentLevel { get; }

    IAction AttackActionAtNextLevel { get; }

    IAction AttackActionAtLevel(int level);

    IAction SpecialActionAtCurrentLevel { get; }

    IAction SpecialActionAtNextLevel { get; }

    int SpecialUpgradeLevel { get; }

    /// <summary>Seconds between two attacks.</summary>
    float AttackRate { get; }

    /// <summary>In percent.</summary>
    float CritChance { get; }

    /// <summary>In percent.</summary>
    float EvadeChance { get; }
}
