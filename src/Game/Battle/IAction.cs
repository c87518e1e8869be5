namespace Brindlefog;

/// <summary>The data of a skill: as configured, at a certain level or in a fight.</summary>
public interface IAction
{
    ActionType EffectType { get; }

    float Value { get; }

    float Range { get; }

    float Duration { get; }

    /// <summary>Seconds between two uses.</summary>
    float Cooldown { get; }

    int Targets { get; }

    float Area { get; }

    /// <summary>The shard id of the summoned minion; -1 for none.</summary>
    int SummonId { get; }

    int SummonEvo { get; }

    float Delay { get; }

    bool IsSupport => false;

    bool IsHeal => false;

    bool IsTargetingAllies => false;

    bool IsMelee => false;

    bool IsSummon => SummonId != -1;
}
