using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A write that must count exactly once, even if its response is lost. It can be stored in the save and sent again, because the server
/// recognises its id.
/// </summary>
public sealed class IdempotentRequest
{
    /// <summary>For requests that are read from a save.</summary>
    public IdempotentRequest()
    {
    }

    /// <param name="route">See <see cref="Brindlefog.Route"/>.</param>
    /// <param name="body">Serialized immediately.</param>
    /// <param name="paid">Refunded if the server refuses the request.</param>
    internal IdempotentRequest(FormattableString route, object body, CurrencyData? paid = null) =>
        (Route, Body, Paid) = (Brindlefog.Route.Of(route), JsonSerializer.Default.Serialize(body), paid);

    [JsonPropertyName("id")] public string Id { get; init; } = WebserviceUtil.NewRequestId();

    [JsonPropertyName("route")] public string Route { get; private set; } = "";

    [JsonPropertyName("body")] public string Body { get; private set; } = "{}";

    [JsonPropertyName("paid")] public CurrencyData? Paid { get; private set; }
}
