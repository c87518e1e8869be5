namespace Brindlefog;

/// <summary>A trap in a fight.</summary>
public interface ITrap : IActionSource, IDisposable
{
    /// <summary>The kind of trap.</summary>
    int ID { get; }

    /// <summary>The trap was triggered, but hasn't taken effect yet.</summary>
    bool IsAttackStarted { get; }

    bool IsDead { get; }

    string Name { get; }

    string Description { get; }

    void UpdateBehaviour();
}
