using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A write that must count exactly once, whatever happens to its answer. It can be kept in the save and sent again: the server
/// knows it by its id.
/// </summary>
public sealed class KeptRequest
{
    public KeptRequest()
    {
    }

    /// <param name="route">See <see cref="Brindlefog.Route"/>.</param>
    /// <param name="body">Written now, as it is.</param>
    /// <param name="paid">What the player gets back when the server refuses.</param>
    internal KeptRequest(FormattableString route, object body, CurrencyData? paid = null) =>
        (Route, Body, Paid) = (Brindlefog.Route.Of(route), JsonSerializer.Default.Serialize(body), paid);

    [JsonPropertyName("id")] public string Id { get; init; } = WebserviceUtil.NewRequestId();

    [JsonPropertyName("route")] public string Route { get; private set; } = "";

    [JsonPropertyName("body")] public string Body { get; private set; } = "{}";

    [JsonPropertyName("paid")] public CurrencyData? Paid { get; private set; }
}
