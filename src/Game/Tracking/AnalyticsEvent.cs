namespace Brindlefog;

/// <summary>One message for the service that counts.</summary>
/// <param name="token">By which the service knows what has happened.</param>
public sealed class AnalyticsEvent(string token)
{
    readonly Dictionary<string, string> callbackParameters = [];

    public string Token => token;

    public IReadOnlyDictionary<string, string> CallbackParameters => callbackParameters;

    public void AddCallbackParameter(string name, string value) => callbackParameters[name] = value;
}
