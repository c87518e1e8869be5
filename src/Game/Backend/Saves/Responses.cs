/*
 * Receives saves, public data and profiles from the server. Each response derives from
 * BaseResponse, so check IsSuccess first; even then a payload is null if its key was missing.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class UserGameDataResponse : BaseResponse
{
    /// <summary>When the server received this copy, as Unix time in milliseconds.</summary>
    [JsonPropertyName("timestamp")]
    public double Timestamp { get; private set; }

    /// <summary>Sent instead of <see cref="Data"/> if the client's copy is the same or continues the server's.</summary>
    [JsonPropertyName("history")]
    public SaveHistory? KnownHistory { get; private set; }

    /// <summary>
    /// SaveDataConverter keeps the readable values of a damaged save, so one bad value doesn't fail
    /// the whole response. Null when the server sends only the history; the caller then goes on
    /// with its local copy.
    /// </summary>
    [JsonPropertyName("data"), JsonConverter(typeof(SaveDataConverter))]
    public SaveData? Data { get; private set; }
}

public sealed class GetPublicProfileDataResponse : BaseResponse
{
    [JsonPropertyName("publicProfileData")]
    public PublicProfileData? PublicProfileData { get; private set; }
}

public sealed class GetPublicGameDataResponse : BaseResponse
{
    [JsonPropertyName("publicGameData")]
    public PublicGameData? PublicGameData { get; private set; }
}

public sealed class UserProfileResponse : BaseResponse
{
    [JsonPropertyName("profile")]
    public UserProfile? Profile { get; private set; }
}

/// <summary>
/// Nested under "profile" in UserProfileResponse, so it has no status of its own.
/// </summary>
public sealed class UserProfile
{
    [JsonPropertyName("userID")]
    public string? UserID { get; private set; }

    [JsonPropertyName("userName")]
    public string? UserName { get; private set; }

    [JsonPropertyName("profileImageURL")]
    public string? ProfileImageURL { get; private set; }

    /// <summary>
    /// The key differs from the property's name, so renaming the property doesn't change the JSON.
    /// </summary>
    [JsonPropertyName("publicGameData")]
    public PublicGameData? PublicData { get; private set; }
}
