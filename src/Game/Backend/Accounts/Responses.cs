/*
 * Answers to the account requests and a few general queries. Those that bring tokens derive from
 * TokenResponse, the others from BaseResponse. A field that is missing in the JSON leaves its
 * property at the default, so callers have to check the strings for null.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TolvanConfigResponse : BaseResponse
{
    [JsonPropertyName("tolvanConfig")]
    public RemoteTolvanConfig? TolvanConfig { get; private set; }
}

public sealed class CreateUserResponse : BaseResponse
{
    [JsonPropertyName("id")]
    public string? Id { get; private set; }

    [JsonPropertyName("pin")]
    public string? Pin { get; private set; }
}

public sealed class LoginResponse : TokenResponse
{
    [JsonPropertyName("createdAt")]
    public DateTime CreatedAt { get; private set; }
}

public sealed class SocialLoginResponse : TokenResponse
{
    [JsonPropertyName("userID")]
    public string? UserId { get; private set; }

    [JsonPropertyName("pin")]
    public string? Pin { get; private set; }
}

/// <summary>
/// DoesExist is also false if the field is missing, so false alone doesn't prove that the server
/// sent it.
/// </summary>
public sealed class LoginTolvanResponse : TokenResponse
{
    [JsonPropertyName("id")]
    public string? Id { get; private set; }

    [JsonPropertyName("pin")]
    public string? Pin { get; private set; }

    [JsonPropertyName("doesExist")]
    public bool DoesExist { get; private set; }
}

public sealed class CheckSocialContextResponse : BaseResponse
{
    [JsonPropertyName("exists")]
    public bool Exists { get; private set; }
}

/// <summary>
/// A value of 1500 means 1.5 seconds after the start of 1970, UTC.
/// </summary>
public sealed class TimeResponse : BaseResponse
{
    /// <summary>Unix time in milliseconds.</summary>
    [JsonPropertyName("timestamp")]
    public double Timestamp { get; private set; }
}

public sealed class LanguageCodeResponse : BaseResponse
{
    [JsonPropertyName("languageCode")]
    public string? LanguageCode { get; private set; }
}

public sealed class VersionResponse : BaseResponse
{
    [JsonPropertyName("version")]
    public string? Version { get; private set; }
}
