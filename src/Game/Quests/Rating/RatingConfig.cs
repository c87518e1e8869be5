using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RatingConfig
{
    /// <summary>Up to this number of stars, the rating leads to the page for feedback.</summary>
    [JsonPropertyName("badRating")] public int BadRating { get; init; } = 3;

    /// <summary>Minimum number of seconds between two questions.</summary>
    [JsonPropertyName("minDelayBetweenPopups")] public float MinDelayBetweenPopups { get; init; } = 600;
}
