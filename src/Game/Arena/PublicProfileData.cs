/*
 * Carries a player's public name, picture, frame and social ids under fixed JSON keys; changing a
 * key cuts the link to data already written with it.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Arena;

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

    /// <summary>
    /// Follows Name and has no setter, so JSON can't fill it.
    /// </summary>
    public string DisplayName => Name;
}
