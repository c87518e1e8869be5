namespace Brindlefog;

/// <summary>An event for the analytics service.</summary>
/// <param name="token">Identifies the kind of event.</param>
public sealed class AnalyticsEvent(string token)
{
    readonly Dictionary<string, string> callbackParameters = [];

    public string Token => token;

    /// <summary>Sent along with the event.</summary>
    public IReadOnlyDictionary<string, string> CallbackParameters => callbackParameters;

    public void AddCallbackParameter(string name, string value) => callbackParameters[name] = value;
}
