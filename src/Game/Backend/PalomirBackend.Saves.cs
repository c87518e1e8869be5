namespace Brindlefog;

/// <summary>The server's copy of the player's game, and what players see of each other.</summary>
public sealed partial class PalomirBackend
{
    /// <param name="localSave">The copy on this computer, see <see cref="UserGameDataResponse.KnownHistory"/>.</param>
    public Task<UserGameDataResponse> LoadGameData(SaveData? localSave = null) => localSave is { HasHistory: true }
        ? client.Get<UserGameDataResponse>($"/client-data?known={JsonSerializer.Default.Serialize(localSave.History)}")
        : client.Get<UserGameDataResponse>($"/client-data");

    /// <param name="game">A serialized <see cref="SaveData"/>.</param>
    /// <returns>Status 409 if the game was continued on another computer.</returns>
    public Task<UserGameDataResponse> SaveGameData(string game) => client.Upload<UserGameDataResponse>($"/client-data", new UpdateGameDataRequest(game));

    public Task<GetPublicProfileDataResponse> GetPublicProfile(string userId) =>
        client.Get<GetPublicProfileDataResponse>($"/players/{userId}/public-profile-data");

    public Task<GetPublicGameDataResponse> GetPublicGameData(string userId) =>
        client.Get<GetPublicGameDataResponse>($"/players/{userId}/public-game-data");

    public Task<SecureResponse> SavePublicProfileData(PublicProfileData data) =>
        client.Post<SecureResponse>($"/players/self/public-profile-data", new UpdatePublicProfileDataRequest(data));

    public Task<SecureResponse> SavePublicGameData(PublicGameData data) =>
        client.Post<SecureResponse>($"/players/self/public-game-data", new UpdatePublicGameDataRequest(data));
}
