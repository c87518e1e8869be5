namespace Brindlefog;

/// <summary>A participant with health, which effects can change. The boosts are multipliers; 1 means no change.</summary>
public interface IEffectReceiver : IDamageReceiver, IHealingReceiver
{
    float AttackBoost { get; }

    float SpecialBoost { get; }

    float SpeedBoost { get; }

    float AccuracyBoost { get; }

    float CritChanceBoost { get; }

    float EvadeChanceBoost { get; }

    /// <summary>Incoming damage is divided by this.</summary>
    float DamageReduction { get; }

    /// <summary>The number of effects that stun the unit.</summary>
    int Stuns { get; set; }

    /// <summary>The number of effects that make the unit fight for the other side.</summary>
    int Hexes { get; set; }

    /// <summary>The number of active shells. While there is one, the unit takes no damage.</summary>
    int Shells { get; set; }

    IReadOnlyObservableList<Effect> Effects { get; }
}
