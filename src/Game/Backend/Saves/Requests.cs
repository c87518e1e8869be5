using System.Text.Json.Serialization;
using Brindlefog.Arena;
using Brindlefog.Shell;

namespace Brindlefog.Backend.Saves;

sealed record GameToSave([property: JsonPropertyName("data")] SaveData Data);

sealed record ProfileToShow([property: JsonPropertyName("publicProfileData")] PublicProfileData Profile);

sealed record GameToShow([property: JsonPropertyName("publicGameData")] PublicGameData Game);

sealed record ProfileChange(
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("imageURL")] string ImageUrl);
