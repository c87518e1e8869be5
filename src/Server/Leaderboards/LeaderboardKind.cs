namespace Brindlefog.Server;

enum LeaderboardKind
{
    /// <summary>The points of one event raid. All players share one list.</summary>
    Challenge = 0,

    /// <summary>One season of the arena, with a list for each league.</summary>
    Ranked = 1,
}
