namespace Brindlefog.Utilities;

/// <summary>A shop for programs.</summary>
public sealed record AppStoreObject
{
    public string Name { get; set; } = "";

    public string Url { get; set; } = "";

    /// <summary>Begins an address that the shop's own program opens.</summary>
    public string Scheme { get; set; } = "";
}
