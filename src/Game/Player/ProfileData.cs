using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The player's choices for the profile, and what was unlocked in addition to the choices that everybody has.</summary>
public sealed class ProfileData
{
    [JsonPropertyName("firstname")]
    public string FirstName { get; set; } = "";

    /// <summary>The key was misspelt from the start, and saves depend on it.</summary>
    [JsonPropertyName("secondnam")]
    public string SecondName { get; set; } = "";

    /// <summary>Negative until one is chosen.</summary>
    [JsonPropertyName("profilePicture")]
    public int ProfilePicture { get; set; } = -1;

    /// <summary>Negative until one is chosen.</summary>
    [JsonPropertyName("profileFrame")]
    public int ProfileFrame { get; set; } = -1;

    [JsonPropertyName("unlockedProfilePictures")]
    public List<int> UnlockedProfilePictures { get; private set; } = [];

    [JsonPropertyName("unlockedProfileFrames")]
    public List<int> UnlockedProfileFrames { get; private set; } = [];

    [JsonPropertyName("preferedProfileSource")]
    public ProfileSource PreferredProfileSource { get; set; }
}
