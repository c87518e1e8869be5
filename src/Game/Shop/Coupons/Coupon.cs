using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The coupon service's response to a code.</summary>
public sealed class Coupon : BaseResponse
{
    /// <summary>"success", "warning" or "error".</summary>
    [JsonPropertyName("State")] public string State { get; private set; } = "";

    /// <summary>Why the code was refused.</summary>
    [JsonPropertyName("Message")] public string Message { get; private set; } = "";

    /// <summary>The reason as a constant: "unknown" or "used", or empty for any other.</summary>
    [JsonPropertyName("Reason")] public string Reason { get; private set; } = "";

    /// <summary>Amounts by the name of a currency, or by the package id of a shop item.</summary>
    [JsonPropertyName("Package")] public Dictionary<string, double> Package { get; private set; } = [];

    public bool IsValid => IsSuccess && State == "success";
}
