using System.Numerics;
using Brindlefog.Battle.Skills;
using Brindlefog.Economy;

namespace Brindlefog.Battle;

/// <summary>A member of a squad, and what its figure on the screen follows.</summary>
public interface ISquadMember : IBattleTarget, IDisposable
{
    /// <summary>One of its skills reached somebody. The list is used again for the next skill.</summary>
    event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

    /// <summary>The quick way for the squad to keep its sum; screens follow "Health".</summary>
    event Action? HealthChanged;

    int Id { get; }

    AvatarType Type { get; }

    bool IsSupport { get; }

    bool IsPlayer { get; }

    /// <summary>1 to the right, -1 to the left.</summary>
    float LookDirection { get; }

    /// <summary>The skill that started last.</summary>
    IActionBehaviour? CurrentAction { get; }

    IReadOnlyList<IActionBehaviour> Actions { get; }

    int SelectedBehaviourId { get; set; }

    /// <summary>Whether the player may drag and click it before the fight.</summary>
    bool CanInteract { get; set; }

    Func<bool>? ShowBehaviourIconFunc { get; }

    void LookInDirection(Vector2 direction);

    /// <summary>Its turn to act: to use a skill or to move.</summary>
    void UpdateBehaviour(float deltaTime);
}
