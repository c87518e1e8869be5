namespace Brindlefog.Server;

enum BoardKind
{
    /// <summary>The points of one event raid, all players in one list.</summary>
    Challenge = 0,

    /// <summary>One arena season, a list for each league.</summary>
    Ranked = 1,
}
