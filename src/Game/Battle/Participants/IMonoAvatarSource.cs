namespace Brindlefog;

/// <summary>What the figure of a minion or a boss on the battlefield shows and follows.</summary>
public interface IMonoAvatarSource : IBattleTarget, IDisposable
{
    /// <summary>One of its skills reached somebody. The list is used again for the next skill.</summary>
    event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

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
}
