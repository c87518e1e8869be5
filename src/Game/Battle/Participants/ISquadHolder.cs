namespace Brindlefog;

/// <summary>Who has friends and enemies.</summary>
public interface ISquadHolder
{
    /// <summary>Its friends of the moment. Who is hexed takes the other side for them.</summary>
    ISquad CurrentOwnSquad { get; }

    ISquad CurrentEnemySquad { get; }

    void InitializeSquads(ISquad own, ISquad enemy);
}
