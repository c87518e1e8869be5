namespace Brindlefog;

/// <summary>What a fight sees of a trap.</summary>
public interface ITrap : IActionSource, IDisposable
{
    /// <summary>The kind of trap.</summary>
    int ID { get; }

    /// <summary>Somebody has stepped on it.</summary>
    bool IsAttackStarted { get; }

    bool IsDead { get; }

    string Name { get; }

    string Description { get; }

    void UpdateBehaviour();
}
