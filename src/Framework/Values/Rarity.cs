namespace Brindlefog.Framework;

/// <summary>How rare a minion, an artefact or a reward is. The order of the numbers is the order of the ranks.</summary>
[Flags]
public enum Rarity
{
    None = 0,
    Common = 1,
    Rare = 2,
    UltraRare = 4,
    Epic = 8,
    All = 15,
}
