namespace Brindlefog;

/// <summary>The server's copy of the player's game, and what players show to each other.</summary>
public sealed partial class PalomirBackend
{
    /// <param name="known">The copy at hand; see <see cref="UserGameDataResponse.KnownHistory"/>.</param>
    public Task<UserGameDataResponse> LoadGameData(SaveData? known = null) => known is { HasHistory: true }
        ? web.Get<UserGameDataResponse>($"/client-data?known={JsonSerializer.Default.Serialize(known.History)}")
        : web.Get<UserGameDataResponse>($"/client-data");

    /// <param name="game">The text of a <see cref="SaveData"/>.</param>
    /// <returns>409 where somebody has gone on with the game on another computer.</returns>
    public Task<UserGameDataResponse> SaveGameData(string game) => web.Upload<UserGameDataResponse>($"/client-data", new UpdateGameDataRequest(game));

    public Task<GetPublicProfileDataResponse> GetPublicProfile(string userId) =>
        web.Get<GetPublicProfileDataResponse>($"/players/{userId}/public-profile-data");

    public Task<GetPublicGameDataResponse> GetPublicGameData(string userId) =>
        web.Get<GetPublicGameDataResponse>($"/players/{userId}/public-game-data");

    public Task<SecureResponse> SavePublicProfileData(PublicProfileData data) =>
        web.Post<SecureResponse>($"/players/self/public-profile-data", new UpdatePublicProfileDataRequest(data));

    public Task<SecureResponse> SavePublicGameData(PublicGameData data) =>
        web.Post<SecureResponse>($"/players/self/public-game-data", new UpdatePublicGameDataRequest(data));
}
