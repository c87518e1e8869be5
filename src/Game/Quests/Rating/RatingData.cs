using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RatingData
{
    [JsonPropertyName("isRated")] public bool IsRated { get; set; }

    /// <summary>From 1 to 5 stars; 0 for none.</summary>
    [JsonPropertyName("rating")] public int GivenRating { get; set; }

    /// <summary>The player doesn't want to be asked again.</summary>
    [JsonPropertyName("isNever")] public bool IsNever { get; set; }
}
