namespace Brindlefog;

/// <summary>What the figure of a minion or boss displays.</summary>
public interface IMonoAvatarSource : IBattleTarget, IDisposable
{
    /// <summary>Raised when one of its skills has hit. The list is reused for the next skill.</summary>
    event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

    bool IsPlayer { get; }

    /// <summary>1 for right, -1 for left.</summary>
    float LookDirection { get; }

    /// <summary>The skill that was started last.</summary>
    IActionBehaviour? CurrentAction { get; }

    IReadOnlyList<IActionBehaviour> Actions { get; }

    /// <summary>The skill that is displayed as an attack, not as a special skill; null if there is none.</summary>
    IActionBehaviour? NormalAttack { get; }

    int SelectedBehaviourId { get; set; }

    /// <summary>Whether the player can drag and click the unit before the fight.</summary>
    bool CanInteract { get; set; }

    /// <summary>Returns whether the selected behaviour is shown before the fight; null for never.</summary>
    Func<bool>? ShowBehaviourIconFunc { get; }
}
