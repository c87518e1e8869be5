namespace Brindlefog;

/// <summary>A member of a squad: a minion or a guild boss.</summary>
public interface ISquadMember : IMonoAvatarSource
{
    /// <summary>Cheaper than a property notification, for the squad's total. Views follow "Health" instead.</summary>
    event Action? HealthChanged;

    /// <summary>
    /// Cheaper than a property notification, for statistics. Passes the unit that was hit. Views follow "ReceiveDamage" instead.
    /// </summary>
    event Action<ISquadMember, DamageTakenNotification>? DamageTaken;

    int Id { get; }

    AvatarType Type { get; }

    bool IsSupport { get; }

    void LookInDirection(Vector2 direction);

    /// <summary>Lets the unit act: it uses a skill or moves.</summary>
    void UpdateBehaviour(float deltaTime);
}
