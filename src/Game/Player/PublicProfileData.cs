using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Who a player is in the eyes of the others.</summary>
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

    /// <summary>Somebody made up, for opponents that nobody plays.</summary>
    public static PublicProfileData Random(ProfileConfig config) => new()
    {
        // Initializers run in this order, and seeded opponents rely on the order of the draws.
        Name = $"{config.FirstNames.AsEnumerable().Random()} {config.SecondNames.AsEnumerable().Random()}",
        ProfileFrame = config.StarterFrames.AsEnumerable().Random(),
        ProfilePicture = config.StarterProfilePictures.AsEnumerable().Random(),
    };
}
