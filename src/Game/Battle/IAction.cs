namespace Brindlefog;

/// <summary>The data of a skill: as configured, at a certain level or in a fight.</summary>
public interface IAction
{
    ActionType EffectType { get; }

    /// <summary>The strength. Depending on the skill, an amount of damage or healing, an amount per second, or a percentage.</summary>
    float Value { get; }

    /// <summary>The largest distance to a target, in world units.</summary>
    float Range { get; }

    /// <summary>Seconds for which the effects last. Some skills use it for something else.</summary>
    float Duration { get; }

    /// <summary>Seconds between two uses.</summary>
    float Cooldown { get; }

    /// <summary>The highest number of targets.</summary>
    int Targets { get; }

    /// <summary>The radius of the area around a target in which others are hit too; 0 for none. Some skills use it for something else.</summary>
    float Area { get; }

    /// <summary>The shard id of the summoned minion; -1 for none.</summary>
    int SummonId { get; }

    /// <summary>The evolution level of the summoned minion.</summary>
    int SummonEvo { get; }

    /// <summary>Seconds from the start of the skill until it takes effect.</summary>
    float Delay { get; }

    bool IsSupport => false;

    bool IsHeal => false;

    bool IsTargetingAllies => false;

    bool IsMelee => false;

    bool IsSummon => SummonId != -1;
}
