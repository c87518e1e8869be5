namespace Brindlefog;

/// <summary>The data of a skill: as configured, at a certain level or in a fight.</summary>
public interface IAction
{
    /// <summary>The kind of skill, not one of the effects in <see cref="Brindlefog.EffectType"/>.</summary>
    ActionType EffectType { get; }

    /// <summary>The strength. Depending on the skill, an amount of damage or healing, an amount per second, or a percentage.</summary>
    float Value { get; }

    /// <summary>The largest distance to a target, in world units, which players see as metres.</summary>
    float Range { get; }

    /// <summary>
    /// Seconds for which the effects last. Skills that push a target away or pull it near use it as the distance. If it is 2 or more,
    /// summoned minions appear in front of the farthest enemy.
    /// </summary>
    float Duration { get; }

    /// <summary>Seconds between two uses.</summary>
    float Cooldown { get; }

    /// <summary>The highest number of targets.</summary>
    int Targets { get; }

    /// <summary>
    /// The radius of the area around a target in which others are hit too; 0 for none. For a summon it is the highest number of living
    /// summoned minions, for a boulder also the number of its shards.
    /// </summary>
    float Area { get; }

    /// <summary>The shard id of the summoned minion; -1 for none.</summary>
    int SummonId { get; }

    /// <summary>The evolution level of the summoned minion.</summary>
    int SummonEvo { get; }

    /// <summary>Seconds from the start of the skill until it takes effect.</summary>
    float Delay { get; }

    bool IsSupport => AvatarActionTypeUtil.IsSupportSkill(EffectType);

    bool IsHeal => AvatarActionTypeUtil.IsHealingSkill(EffectType);

    bool IsTargetingAllies => AvatarActionTypeUtil.IsTargetingAllies(EffectType);

    bool IsMelee => false;

    bool IsSummon => SummonId != -1;
}
