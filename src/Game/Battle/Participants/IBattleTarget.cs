namespace Brindlefog;

/// <summary>A participant that skills can target.</summary>
public interface IBattleTarget : IActionSource, IEffectReceiver
{
    bool IsHexed { get; }

    bool IsHealer { get; }

    /// <summary>Added to every range that is measured to this unit.</summary>
    float Radius { get; }

    /// <summary>The range of the unit's special skill. Enemies that retreat stay farther away than this.</summary>
    float DesiredTargetDistance { get; }

    bool CanBeMoved { get; }

    void KnockBack(Vector3 offset);

    /// <summary>Moves the unit even if it can't move by itself.</summary>
    void MoveOverTime(Vector3 targetPosition, float duration);
}
