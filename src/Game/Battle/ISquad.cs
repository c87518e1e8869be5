namespace Brindlefog;

/// <summary>One side of a fight. Members only join: the dead stay and count.</summary>
public interface ISquad : IPropertyNotifier, IDisposable
{
    /// <summary>In the order in which they joined.</summary>
    IReadOnlyList<ISquadMember> Members { get; }

    int Size { get; }

    bool IsEmpty { get; }

    /// <summary>Nobody left. True for an empty squad.</summary>
    bool IsDead { get; }

    float SquadHealth { get; }

    float MaxSquadHealth { get; }

    /// <summary>The mean of the members' shares, so that everybody weighs the same on the health bar.</summary>
    float NormalizedSquadHealth { get; }

    /// <summary>Whether a guild boss leads it, whose health alone counts.</summary>
    bool IsBossSquad { get; }

    IBoss? Boss { get; }

    /// <summary>Tells "Add" with the member, also when it belonged to the squad before.</summary>
    void Add(ISquadMember member);

    bool Contains(ISquadMember member);

    /// <summary>How many minions belong to all the factions asked for. A boss belongs to none.</summary>
    int GetFactionSize(AvatarFaction faction);

    void Resurrect();
}
