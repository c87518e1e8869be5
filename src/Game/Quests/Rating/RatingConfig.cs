using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RatingConfig
{
    /// <summary>So many stars or fewer lead to where players say what is wrong.</summary>
    [JsonPropertyName("badRating")] public int BadRating { get; init; } = 3;

    /// <summary>Nobody is asked more often, in seconds.</summary>
    [JsonPropertyName("minDelayBetweenPopups")] public float MinDelayBetweenPopups { get; init; } = 600;
}
