namespace Brindlefog;

/// <summary>The server's copy of the player's game, and what players show to each other.</summary>
public sealed partial class PalomirBackend
{
    public Task<UserGameDataResponse> LoadGameData() => web.Get<UserGameDataResponse>($"/client-data");

    /// <param name="game">The text of a <see cref="SaveData"/>.</param>
    public Task<UserGameDataResponse> SaveGameData(string game) => web.Post<UserGameDataResponse>($"/client-data", new UpdateGameDataRequest(game));

    public Task<GetPublicProfileDataResponse> GetPublicProfile(string userId) =>
        web.Get<GetPublicProfileDataResponse>($"/players/{userId}/public-profile-data");

    public Task<GetPublicGameDataResponse> GetPublicGameData(string userId) =>
        web.Get<GetPublicGameDataResponse>($"/players/{userId}/public-game-data");

    public Task<SecureResponse> SavePublicProfileData(PublicProfileData data) =>
        web.Post<SecureResponse>($"/players/self/public-profile-data", new UpdatePublicProfileDataRequest(data));

    public Task<SecureResponse> SavePublicGameData(PublicGameData data) =>
        web.Post<SecureResponse>($"/players/self/public-game-data", new UpdatePublicGameDataRequest(data));

    public Task<UserProfileResponse> GetUserProfile(string userId) => web.Get<UserProfileResponse>($"/users/profiles?userID={userId}");

    public Task<UserProfileResponse> UpdateUserProfile(string name, string imageUrl) =>
        web.Post<UserProfileResponse>($"/users/profiles/self", new UpdateUserProfileRequest(name, imageUrl));
}
