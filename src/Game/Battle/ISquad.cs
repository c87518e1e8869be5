namespace Brindlefog;

/// <summary>One side of a fight. Members are only added: dead ones stay and count.</summary>
public interface ISquad : IPropertyNotifier, IDisposable
{
    /// <summary>In the order in which they were added.</summary>
    IReadOnlyList<ISquadMember> Members { get; }

    int Size { get; }

    bool IsEmpty { get; }

    /// <summary>True if no member is alive, also for an empty squad.</summary>
    bool IsDead { get; }

    float SquadHealth { get; }

    float MaxSquadHealth { get; }

    /// <summary>The average of the members' normalized health, so that all members count equally on the health bar.</summary>
    float NormalizedSquadHealth { get; }

    /// <summary>Whether a guild boss leads the squad. Then only the boss's health counts.</summary>
    bool IsBossSquad { get; }

    IBoss? Boss { get; }

    /// <summary>Raises "Add" with the member, even if the squad already contains it.</summary>
    void Add(ISquadMember member);

    bool Contains(ISquadMember member);

    /// <summary>The number of minions that belong to all of these factions. Bosses have none.</summary>
    int GetFactionSize(AvatarFaction faction);

    void Resurrect();
}
