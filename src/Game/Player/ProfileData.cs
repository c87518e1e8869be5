using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the player chose to be seen, and what there is to choose from beside the things everybody has.</summary>
public sealed class ProfileData
{
    [JsonPropertyName("firstname")]
    public string FirstName { get; set; } = "";

    /// <summary>The key has always been spelled like this; saves depend on it.</summary>
    [JsonPropertyName("secondnam")]
    public string SecondName { get; set; } = "";

    /// <summary>Below 0 until one is chosen.</summary>
    [JsonPropertyName("profilePicture")]
    public int ProfilePicture { get; set; } = -1;

    /// <summary>Below 0 until one is chosen.</summary>
    [JsonPropertyName("profileFrame")]
    public int ProfileFrame { get; set; } = -1;

    [JsonPropertyName("unlockedProfilePictures")]
    public List<int> UnlockedProfilePictures { get; private set; } = [];

    [JsonPropertyName("unlockedProfileFrames")]
    public List<int> UnlockedProfileFrames { get; private set; } = [];

    [JsonPropertyName("preferedProfileSource")]
    public ProfileSource PreferredProfileSource { get; set; }
}
