namespace Brindlefog;

public enum SortType
{
    Shards = 0,
    EvolutionLevel = 1,
    Rarity = 2,
    Power = 3,
    Index = 4,
    Usability = 5,
}
