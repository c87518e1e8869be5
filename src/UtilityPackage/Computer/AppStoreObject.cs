namespace Brindlefog.Utilities;

public sealed record AppStoreObject
{
    public string Name { get; set; } = "";

    public string Url { get; set; } = "";

    /// <summary>Start of the addresses that the store's own program opens.</summary>
    public string Scheme { get; set; } = "";
}
