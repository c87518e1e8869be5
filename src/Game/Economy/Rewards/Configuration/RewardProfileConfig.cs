/*
 * Unlocks all listed pictures and frames together when credited.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardProfileConfig(int[] pictureIDs, int[] frameIDs, int weight = 0) : IWeightable
{
    // Misspelt, but saves contain it.
    [JsonPropertyName("picutreIDs")] public int[] PictureIDs { get; } = pictureIDs;

    [JsonPropertyName("frameIDs")] public int[] FrameIDs { get; } = frameIDs;

    /// <summary>
    /// Only counts in the main part of a shop reward; bonus items and quest rewards give every
    /// entry.
    /// </summary>
    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
