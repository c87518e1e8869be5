namespace Brindlefog;

/// <summary>Who fights in a squad: a minion or the boss of a guild.</summary>
public interface ISquadMember : IMonoAvatarSource
{
    /// <summary>The quick way for the squad to keep its sum; screens follow "Health".</summary>
    event Action? HealthChanged;

    /// <summary>The quick way for whoever counts blows, with who was hit; screens follow "ReceiveDamage".</summary>
    event Action<ISquadMember, DamageTakenNotification>? DamageTaken;

    int Id { get; }

    AvatarType Type { get; }

    bool IsSupport { get; }

    void LookInDirection(Vector2 direction);

    /// <summary>Its turn to act: to use a skill or to move.</summary>
    void UpdateBehaviour(float deltaTime);
}
