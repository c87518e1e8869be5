using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A response whose token is sent with every later request.</summary>
public abstract class TokenResponse : BaseResponse
{
    [JsonPropertyName("authToken")]
    public string? AuthToken { get; private set; }

    [JsonPropertyName("refreshToken")]
    public string? RefreshToken { get; private set; }
}
