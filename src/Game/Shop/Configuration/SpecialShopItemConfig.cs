using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A good at another price, for a while.</summary>
public interface ISpecialShopItemConfig
{
    string PackageId { get; }

    /// <summary>The package of the good that it sells.</summary>
    string ReferenceId { get; }

    /// <summary>In percent.</summary>
    float Discount { get; }

    /// <summary>Comes before all that aren't.</summary>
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
