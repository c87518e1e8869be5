/*
 * Bodies of the account requests. The attributes fix the JSON names, so a property can be renamed
 * without changing what is sent. They need the "property:" target, as they would otherwise apply
 * to the constructor parameter.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

sealed record CreateUserRequest(
    [property: JsonPropertyName("locale")] string Locale,
    [property: JsonPropertyName("version")] string Version);

sealed record LoginRequest(
    [property: JsonPropertyName("id")] string Id,
    [property: JsonPropertyName("pin")] string Pin,
    [property: JsonPropertyName("version")] string? Version = null);

/// <param name="SocialContext">The sign-in service, see <see cref="SocialService.Context"/>.</param>
sealed record SocialLoginRequest(
    [property: JsonPropertyName("socialContext")] string SocialContext,
    [property: JsonPropertyName("token")] string Token,
    [property: JsonPropertyName("version")] string? Version = null);

sealed record RefreshTokenRequest([property: JsonPropertyName("refreshToken")] string RefreshToken);
