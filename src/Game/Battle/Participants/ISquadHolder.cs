namespace Brindlefog;

/// <summary>A participant with allies and enemies.</summary>
public interface ISquadHolder
{
    /// <summary>The current allies. For a hexed unit these are its enemies.</summary>
    ISquad CurrentOwnSquad { get; }

    ISquad CurrentEnemySquad { get; }

    void InitializeSquads(ISquad own, ISquad enemy);
}
