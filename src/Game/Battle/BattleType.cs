namespace Brindlefog;

/// <summary>The feature that started a fight.</summary>
public enum BattleType
{
    /// <summary>The main raid.</summary>
    Campaign = 0,

    /// <summary>An event raid.</summary>
    Challenge = 1,

    Arena = 2,

    /// <summary>The boss of a guild.</summary>
    Boss = 3,
}
