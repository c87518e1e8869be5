using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>An offer: an item at another price for a while.</summary>
public interface ISpecialShopItemConfig
{
    string PackageId { get; }

    /// <summary>Package id of the item that it sells.</summary>
    string ReferenceId { get; }

    /// <summary>In percent.</summary>
    float Discount { get; }

    /// <summary>While such offers are available, new ones are chosen only from these.</summary>
    bool ForcedShow { get; }
}

public sealed class SpecialIngameShopItemConfig : ISpecialShopItemConfig
{
    [JsonPropertyName("packageId")] public string PackageId { get; init; } = "";

    [JsonPropertyName("referenceId")] public string ReferenceId { get; init; } = "";

    [JsonPropertyName("discount")] public float Discount { get; init; }

    [JsonPropertyName("forcedShow")] public bool ForcedShow { get; init; }
}

public sealed class SpecialPaymentItemConfig : ISpecialShopItemConfig
{
    [JsonPropertyName("id")] public string PackageId { get; init; } = "";

    [JsonPropertyName("referenceId")] public string ReferenceId { get; init; } = "";

    [JsonPropertyName("discount")] public float Discount { get; init; }

    [JsonPropertyName("forcedShow")] public bool ForcedShow { get; init; }
}
