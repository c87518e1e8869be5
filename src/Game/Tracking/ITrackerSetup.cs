namespace Brindlefog;

/// <summary>By what the service that counts milestones knows the game and its player.</summary>
public interface ITrackerSetup
{
    string AnalyticsAppToken { get; }

    /// <summary>Its id and four more numbers. Never shown, logged or stored.</summary>
    IReadOnlyList<long> AnalyticsAppSecret { get; }

    string? UserId { get; }

    int GameId { get; }

    AnalyticsSettings Analytics { get; }
}
