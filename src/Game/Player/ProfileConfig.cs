using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What every player can choose for the profile. The names aren't translated.</summary>
public sealed class ProfileConfig
{
    [JsonPropertyName("firstnames")]
    public IReadOnlyList<string> FirstNames { get; private set; } = [];

    [JsonPropertyName("secondnames")]
    public IReadOnlyList<string> SecondNames { get; private set; } = [];

    [JsonPropertyName("profilePictures")]
    public IReadOnlyList<int> StarterProfilePictures { get; private set; } = [];

    [JsonPropertyName("frames")]
    public IReadOnlyList<int> StarterFrames { get; private set; } = [];
}
