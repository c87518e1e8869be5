namespace Brindlefog;

/// <summary>Who can be hurt, healed and changed by effects. The boosts are multipliers, 1 without effects.</summary>
public interface IEffectReceiver : IDamageReceiver, IHealingReceiver
{
    float AttackBoost { get; }

    float SpecialBoost { get; }

    float SpeedBoost { get; }

    float AccuracyBoost { get; }

    float CritChanceBoost { get; }

    float EvadeChanceBoost { get; }

    /// <summary>Incoming damage is divided by it.</summary>
    float DamageReduction { get; }

    /// <summary>How many effects hold it still.</summary>
    int Stuns { get; set; }

    /// <summary>How many effects make it fight for the other side.</summary>
    int Hexes { get; set; }

    /// <summary>How many shells are closed around it. In there nothing hurts it.</summary>
    int Shells { get; set; }

    IReadOnlyObservableList<Effect> Effects { get; }
}
