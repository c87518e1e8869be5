namespace Brindlefog;

/// <summary>The properties by which lists of minions are filtered and sorted.</summary>
public interface IAvatarFilter
{
    /// <summary>The <see cref="AvatarConfig.ID"/> at the current evolution level.</summary>
    int Index { get; }

    /// <summary>The indexes of this evolution level and of all lower ones.</summary>
    IEnumerable<int> AllLowerIndexes { get; }

    AvatarFaction Faction { get; }

    AvatarType Type { get; }

    Rarity Rarity { get; }

    int Shards { get; }

    int EvolutionLevel { get; }

    /// <summary>The sum of its upgrade levels.</summary>
    long Power { get; }

    /// <summary>A sort key: higher for minions that the player can use at once.</summary>
    int Usability { get; }
}
