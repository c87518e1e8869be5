namespace Brindlefog;

public enum SortType
{
    Shards = 0,
    EvolutionLevel = 1,
    Rarity = 2,
    Power = 3,

    /// <summary>By <see cref="AvatarConfig.ID"/>.</summary>
    Index = 4,

    /// <summary>Minions that can be used now come first.</summary>
    Usability = 5,
}
