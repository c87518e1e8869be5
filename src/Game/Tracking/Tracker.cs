/*
 * Opens an analytics session on construction and turns milestones into events with the token
 * configured for them. Tracking creates one instance per period of consent and disposes it when
 * consent ends, which also drops events still waiting in the service.
 */
using System.Globalization;

namespace Brindlefog;

/// <summary>Sends milestones to the analytics service until it is disposed.</summary>
public sealed class Tracker : IDisposable
{
    readonly ITrackerSetup trackerConfig;
    readonly AnalyticsService service;

    public Tracker(ITrackerSetup trackerConfig)
    {
        this.trackerConfig = trackerConfig;
        service = new(trackerConfig.Analytics.Address, trackerConfig.AnalyticsAppToken, trackerConfig.AnalyticsAppSecret);
        // Must come before Start, which serializes the session parameters at once.
        AddIdentityParameters(service.AddSessionCallbackParameter);
        service.Start();
    }

    /// <summary>Ignores milestones without a token.</summary>
    public void Track(ITrackable? item)
    {
        if (item is null || trackerConfig.Analytics.Tokens.GetValueOrDefault(item.Event) is not { Length: > 0 } token)
            return;
        var analyticsEvent = new AnalyticsEvent(token);
        // Read again for each event, so an account created after the session began is included.
        AddIdentityParameters(analyticsEvent.AddCallbackParameter);
        service.Track(analyticsEvent);
    }

    public void Dispose() => service.Stop();

    void AddIdentityParameters(Action<string, string> add)
    {
        add("userID", trackerConfig.UserId ?? "");
        add("gameID", trackerConfig.GameId.ToString(CultureInfo.InvariantCulture));
    }
}
