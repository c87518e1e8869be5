namespace Brindlefog;

/// <summary>The player in the eyes of the others: name, picture and frame; and the account behind it.</summary>
public sealed class PlayerProfile : ViewModel, IProfileUnlocks
{
    readonly ProfileConfig config;
    readonly ProfileData data;
    readonly PalomirBackend backend;
    readonly ProfileInformation account;
    readonly SaveGames saves;

    public PlayerProfile(
        ProfileConfig config, ProfileData data, PublicProfileData publicProfile, PublicGameData publicGame, PalomirBackend backend,
        ProfileInformation account, SaveGames saves)
    {
        (this.config, this.data, this.backend, this.account, this.saves) = (config, data, backend, account, saves);
        PublicProfile = publicProfile;
        PublicGameData = publicGame;
        ChooseWhatIsMissing();
        Refresh();
    }

    /// <summary>Follows every choice at once.</summary>
    public PublicProfileData PublicProfile { get; }

    /// <summary>What the others see of the game itself.</summary>
    public PublicGameData PublicGameData { get; }

    /// <summary>By which the server and the other players know this one.</summary>
    public string? ID => account.ID;

    /// <summary>With the id it opens this account on another computer.</summary>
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

    public void UnlockProfilePicture(int id) => Unlock(data.UnlockedProfilePictures, id, nameof(UnlockedPictures));

    public void UnlockProfileFrame(int id) => Unlock(data.UnlockedProfileFrames, id, nameof(UnlockedFrames));

    /// <summary>Takes over another account. The running game belongs to the old one: restart it when this has succeeded.</summary>
    public Task<bool> ChangeProfile(string id, string pin) => WithoutSaving(async () =>
    {
        if (!(await backend.TakeOver(id, pin)).IsSuccess)
            return false;
        account.Set(id, pin);
        return true;
    });

    /// <summary>Deletes the account with its game, here and on the server. Nothing is left to play with afterwards.</summary>
    public Task<bool> DeleteUser() => WithoutSaving(async () =>
    {
        if (!await backend.DeleteUser(account.ID!))
            return false;
        await saves.DeleteLocalSaveGame();
        account.DeleteProfile();
        return true;
    });

    public async Task<PublicProfileData?> GetPublicProfileDataForUser(string userId) =>
        (await backend.GetPublicProfile(userId)).PublicProfileData;

    public async Task<PublicGameData?> GetPublicGameDataForUser(string userId) =>
        (await backend.GetPublicGameData(userId)).PublicGameData;

    /// <summary>Lets the others see a change at once; the next save would tell them too.</summary>
    public void SafePublicProfile() => backend.SavePublicProfileData(PublicProfile).Forget();

    /// <summary>A save that ends after the account has changed would land in the wrong one.</summary>
    async Task<bool> WithoutSaving(Func<Task<bool>> change)
    {
        await saves.Stop();
        var isDone = false;
        try
        {
            return isDone = await change();
        }
        finally
        {
            if (!isDone)
                saves.GoOn();
        }
    }

    void ChooseWhatIsMissing()
    {
        if (string.IsNullOrEmpty(data.FirstName))
            data.FirstName = Draw(config.FirstNames, "");
        if (string.IsNullOrEmpty(data.SecondName))
            data.SecondName = Draw(config.SecondNames, "");
        if (data.ProfilePicture < 0)
            data.ProfilePicture = Draw(config.StarterProfilePictures, 0);
        if (data.ProfileFrame < 0)
            data.ProfileFrame = Draw(config.StarterFrames, 0);

        static T Draw<T>(IReadOnlyList<T> offered, T without) => offered.Count > 0 ? offered.Random() : without;
    }

    void Choose<T>(Func<T> get, Action<T> set, T value, string name) => setProperty(
        get,
        chosen =>
        {
            set(chosen);
            Refresh();
        },
        value,
        name);

    void Refresh()
    {
        PublicProfile.Name = $"{data.FirstName} {data.SecondName}";
        PublicProfile.ProfilePicture = data.ProfilePicture;
        PublicProfile.ProfileFrame = data.ProfileFrame;
        onPropertyChanged(nameof(PublicProfile), this, PublicProfile, PublicProfile);
    }

    void Unlock(List<int> unlocked, int id, string name)
    {
        if (unlocked.Contains(id))
            return;
        unlocked.Add(id);
        onPropertyChanged(name, this);
    }
}
