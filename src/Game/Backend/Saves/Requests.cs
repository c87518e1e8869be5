/*
 * Wraps each value to upload under the key that names it in the JSON body.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Game is already JSON, so the converter writes it unquoted: {"a":1} becomes {"data":{"a":1}}.
/// </summary>
sealed record UpdateGameDataRequest([property: JsonPropertyName("data"), JsonConverter(typeof(RawJsonConverter))] string Game);

sealed record UpdatePublicProfileDataRequest([property: JsonPropertyName("publicProfileData")] PublicProfileData Profile);

sealed record UpdatePublicGameDataRequest([property: JsonPropertyName("publicGameData")] PublicGameData Game);

sealed record UpdateUserProfileRequest(
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("imageURL")] string ImageUrl);
