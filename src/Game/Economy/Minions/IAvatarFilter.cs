namespace Brindlefog;

/// <summary>What lists of minions filter and sort by.</summary>
public interface IAvatarFilter
{
    /// <summary>Place in the collection.</summary>
    int Index { get; }

    /// <summary>The places of this evolution step and of those before it.</summary>
    IEnumerable<int> AllLowerIndexes { get; }

    AvatarFaction Faction { get; }

    AvatarType Type { get; }

    Rarity Rarity { get; }

    int Shards { get; }

    int EvolutionLevel { get; }

    long Power { get; }

    int Usability { get; }
}
