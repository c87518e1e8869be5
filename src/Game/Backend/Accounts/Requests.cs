using System.Text.Json.Serialization;

namespace Brindlefog.Backend.Accounts;

sealed record NewUser(
    [property: JsonPropertyName("locale")] string Locale,
    [property: JsonPropertyName("version")] string Version);

sealed record Credentials(
    [property: JsonPropertyName("id")] string Id,
    [property: JsonPropertyName("pin")] string Pin,
    [property: JsonPropertyName("version")] string? Version = null);

sealed record SocialCredentials(
    [property: JsonPropertyName("socialContext")] string SocialContext,
    [property: JsonPropertyName("token")] string Token,
    [property: JsonPropertyName("version")] string? Version = null);

sealed record Refreshment([property: JsonPropertyName("refreshToken")] string RefreshToken);
