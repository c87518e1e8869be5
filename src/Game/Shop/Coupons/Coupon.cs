using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What the coupon service says about a code.</summary>
public sealed class Coupon : BaseResponse
{
    /// <summary>"success", "warning" or "error".</summary>
    [JsonPropertyName("State")] public string State { get; private set; } = "";

    /// <summary>Why there is nothing.</summary>
    [JsonPropertyName("Message")] public string Message { get; private set; } = "";

    /// <summary>The same for a computer: "unknown" or "used". Empty for anything else.</summary>
    [JsonPropertyName("Reason")] public string Reason { get; private set; } = "";

    /// <summary>So much of each thing: a currency, or a good of the shop.</summary>
    [JsonPropertyName("Package")] public Dictionary<string, double> Package { get; private set; } = [];

    public bool IsValid => IsSuccess && State == "success";
}
