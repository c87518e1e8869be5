using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A player's profile as others see it.</summary>
public sealed class PublicProfileData
{
    [JsonPropertyName("name")]
    public string Name { get; set; } = "";

    [JsonPropertyName("profilePicture")]
    public int ProfilePicture { get; set; }

    [JsonPropertyName("profileFrame")]
    public int ProfileFrame { get; set; }

    [JsonPropertyName("socialProfilePictureURL")]
    public string SocialProfilePictureURL { get; set; } = "";

    [JsonPropertyName("iosID")]
    public string? IosID { get; set; }

    [JsonPropertyName("facebookID")]
    public string FacebookID { get; set; } = "";

    /// <summary>Makes up a profile for a computer-controlled opponent.</summary>
    public static PublicProfileData Random(ProfileConfig config) => new()
    {
        // Keep this order and AsEnumerable, which selects another overload of Random: seeded opponents depend on every random draw.
        Name = $"{config.FirstNames.AsEnumerable().Random()} {config.SecondNames.AsEnumerable().Random()}",
        ProfileFrame = config.StarterFrames.AsEnumerable().Random(),
        ProfilePicture = config.StarterProfilePictures.AsEnumerable().Random(),
    };
}
