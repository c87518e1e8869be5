namespace Brindlefog;

/// <summary>Identifies the game and its player for the analytics service.</summary>
public interface ITrackerSetup
{
    string AnalyticsAppToken { get; }

    /// <summary>The secret's id and four more numbers. Never show, log or store them.</summary>
    IReadOnlyList<long> AnalyticsAppSecret { get; }

    /// <summary>Null until the player has an account.</summary>
    string? UserId { get; }

    int GameId { get; }

    AnalyticsSettings Analytics { get; }
}
