using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class UserGameDataResponse : BaseResponse
{
    /// <summary>When the server got this copy, in milliseconds since the start of 1970.</summary>
    [JsonPropertyName("timestamp")]
    public double Timestamp { get; private set; }

    /// <summary>Comes in place of the copy where the game that asked goes on from it, or is the same: there is no need to hear more.</summary>
    [JsonPropertyName("history")]
    public SaveHistory? KnownHistory { get; private set; }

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

public sealed class UserProfile
{
    [JsonPropertyName("userID")]
    public string? UserID { get; private set; }

    [JsonPropertyName("userName")]
    public string? UserName { get; private set; }

    [JsonPropertyName("profileImageURL")]
    public string? ProfileImageURL { get; private set; }

    [JsonPropertyName("publicGameData")]
    public PublicGameData? PublicData { get; private set; }
}
