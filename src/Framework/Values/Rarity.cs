namespace Brindlefog.Framework;

/// <summary>The rarity of a minion, an artefact or a reward. A higher number is rarer.</summary>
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
