namespace Brindlefog;

/// <summary>Who can be picked by a skill.</summary>
public interface IBattleTarget : IActionSource, IEffectReceiver
{
    bool IsHexed { get; }

    bool IsHealer { get; }

    /// <summary>Widens every range that is measured to it.</summary>
    float Radius { get; }

    /// <summary>How far it likes to stand from its target.</summary>
    float DesiredTargetDistance { get; }

    bool CanBeMoved { get; }

    void KnockBack(Vector3 force);

    /// <summary>Slides to a position whatever the unit wants or is able to do itself.</summary>
    void MoveOverTime(Vector3 targetPosition, float duration);
}
