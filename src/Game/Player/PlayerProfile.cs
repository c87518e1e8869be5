namespace Brindlefog;

/// <summary>The player's account, and the name, picture and frame that other players see.</summary>
public sealed class PlayerProfile : ViewModel, IProfileUnlocks
{
    readonly ProfileConfig config;
    readonly ProfileData data;
    readonly PalomirBackend backend;
    readonly ProfileInformation account;
    readonly SaveGames saves;
    readonly IReadOnlyList<SocialAccount> socialAccounts;

    public PlayerProfile(
        ProfileConfig config, ProfileData data, PublicProfileData publicProfile, PublicGameData publicGame, PalomirBackend backend,
        ProfileInformation account, SaveGames saves, IReadOnlyList<SocialAccount> socialAccounts)
    {
        (this.config, this.data, this.backend, this.account, this.saves, this.socialAccounts) = (config, data, backend, account, saves, socialAccounts);
        PublicProfile = publicProfile;
        PublicGameData = publicGame;
        ChooseMissing();
        UpdatePublicProfile();
        foreach (var social in socialAccounts)
            observe(social, UpdatePublicProfile, nameof(SocialAccount.IsSignedIn));
    }

    /// <summary>Always shows the current choices.</summary>
    public PublicProfileData PublicProfile { get; }

    /// <summary>What other players see of this player's game.</summary>
    public PublicGameData PublicGameData { get; }

    /// <summary>Identifies the player for the server and for other players.</summary>
    public string? ID => account.ID;

    /// <summary>Together with the <see cref="ID"/>, it opens this account on another computer.</summary>
    public string? Pin => account.Pin;

    public IEnumerable<int> UnlockedPictures => data.UnlockedProfilePictures.Concat(config.StarterProfilePictures);

    public IEnumerable<int> UnlockedFrames => data.UnlockedProfileFrames.Concat(config.StarterFrames);

    public IReadOnlyList<string> PossibleFirstNames => config.FirstNames;

    public IReadOnlyList<string> PossibleSecondNames => config.SecondNames;

    public string SelectedProfileFirstName
    {
        get => data.FirstName;
        set => Choose(() => data.FirstName, name => data.FirstName = name, value, nameof(SelectedProfileFirstName));
    }

    public string SelectedProfileSecondName
    {
        get => data.SecondName;
        set => Choose(() => data.SecondName, name => data.SecondName = name, value, nameof(SelectedProfileSecondName));
    }

    public int SelectedProfilePicture
    {
        get => data.ProfilePicture;
        set => Choose(() => data.ProfilePicture, id => data.ProfilePicture = id, value, nameof(SelectedProfilePicture));
    }

    public int SelectedProfileFrame
    {
        get => data.ProfileFrame;
        set => Choose(() => data.ProfileFrame, id => data.ProfileFrame = id, value, nameof(SelectedProfileFrame));
    }

    /// <summary>Where the public name and picture come from. Becomes the default if the player isn't signed in to the service.</summary>
    public ProfileSource PreferredProfileSource
    {
        get => data.PreferredProfileSource;
        set
        {
            data.PreferredProfileSource = FindUser(value) is null ? ProfileSource.Default : value;
            UpdatePublicProfile();
            onPropertyChanged(nameof(PreferredProfileSource), this);
        }
    }

    public void UnlockProfilePicture(int id) => Unlock(data.UnlockedProfilePictures, id, nameof(UnlockedPictures));

    public void UnlockProfileFrame(int id) => Unlock(data.UnlockedProfileFrames, id, nameof(UnlockedFrames));

    /// <summary>Switches to another account. On success, restart the game: the running one belongs to the old account.</summary>
    public async Task<LoginResponse> ChangeProfile(string id, string pin)
    {
        var response = new LoginResponse();
        await saves.RunWithoutSaving(async () =>
        {
            response = await backend.SwitchAccount(id, pin);
            if (response.IsSuccess)
                account.Set(id, pin);
            return response.IsSuccess;
        });
        return response;
    }

    /// <summary>Deletes the account and its game, here and on the server. There is nothing left to play afterwards.</summary>
    public Task<bool> DeleteUser() => saves.RunWithoutSaving(async () =>
    {
        if (!await backend.DeleteUser(account.ID!))
            return false;
        await saves.DeleteLocalSaveGame();
        account.DeleteProfile();
        return true;
    });

    /// <returns>Empty if the player no longer exists. Null if the server doesn't answer.</returns>
    public async Task<PublicProfileData?> GetPublicProfileDataForUser(string userId)
    {
        var response = await backend.GetPublicProfile(userId);
        return response.IsOutcomeUnknown ? null : response.PublicProfileData ?? new();
    }

    /// <returns>Whether the server answered, and the data, or null if there is none.</returns>
    public async Task<(bool IsKnown, PublicGameData? Data)> GetPublicGameDataForUser(string userId)
    {
        var response = await backend.GetPublicGameData(userId);
        return (!response.IsOutcomeUnknown, response.PublicGameData);
    }

    /// <summary>Sends the profile now instead of with the next save.</summary>
    public void SafePublicProfile() => backend.SavePublicProfileData(PublicProfile).Forget();

    /// <summary>Chooses at random what a new player has not chosen yet.</summary>
    void ChooseMissing()
    {
        if (string.IsNullOrEmpty(data.FirstName) && string.IsNullOrEmpty(data.SecondName) && config is { FirstNames.Count: > 0, SecondNames.Count: > 0 })
        {
            var (first, second) = NeighbourNames.FindFree(config.FirstNames.Count, config.SecondNames.Count, RandomGenerator.Shared);
            (data.FirstName, data.SecondName) = (config.FirstNames[first], config.SecondNames[second]);
        }
        if (string.IsNullOrEmpty(data.FirstName))
            data.FirstName = Draw(config.FirstNames, "");
        if (string.IsNullOrEmpty(data.SecondName))
            data.SecondName = Draw(config.SecondNames, "");
        if (data.ProfilePicture < 0)
            data.ProfilePicture = Draw(config.StarterProfilePictures, 0);
        if (data.ProfileFrame < 0)
            data.ProfileFrame = Draw(config.StarterFrames, 0);

        static T Draw<T>(IReadOnlyList<T> options, T fallback) => options.Count > 0 ? options.Random() : fallback;
    }

    void Choose<T>(Func<T> get, Action<T> set, T value, string name) => setProperty(
        get,
        chosen =>
        {
            set(chosen);
            UpdatePublicProfile();
        },
        value,
        name);

    void UpdatePublicProfile()
    {
        var user = FindUser(data.PreferredProfileSource);
        PublicProfile.Name = user?.Name ?? $"{data.FirstName} {data.SecondName}";
        PublicProfile.ProfilePicture = data.ProfilePicture;
        PublicProfile.ProfileFrame = data.ProfileFrame;
        PublicProfile.SocialProfilePictureURL = data.PreferredProfileSource == ProfileSource.GooglePlay ? user?.PictureURL ?? "" : "";
        PublicProfile.IosID = data.PreferredProfileSource == ProfileSource.Ios ? user?.ID ?? "" : "";
        PublicProfile.FacebookID = data.PreferredProfileSource == ProfileSource.Facebook ? user?.ID ?? "" : "";
        onPropertyChanged(nameof(PublicProfile), this, PublicProfile, PublicProfile);
    }

    /// <summary>The user who is signed in to this service, or null.</summary>
    SocialUser? FindUser(ProfileSource source) => socialAccounts.FirstOrDefault(social => social.Service.Source == source && social.IsSignedIn)?.User;

    void Unlock(List<int> unlocked, int id, string name)
    {
        if (unlocked.Contains(id))
            return;
        unlocked.Add(id);
        onPropertyChanged(name, this);
    }
}
