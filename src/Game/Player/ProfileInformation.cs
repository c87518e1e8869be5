using System.Security.Cryptography;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The account of this installation: the id and the PIN issued by the server. They are stored in a file, and again in the preferences in
/// case the file can't be read.
/// </summary>
public sealed class ProfileInformation
{
    const string FileName = "ProfileInfo.dat";
    const string IdPreference = "PROFILE_ID";
    const string PinPreference = "PROFILE_PIN";
    const string SealPreference = "PROFILE_SEAL";
    const string DeletedPreference = "PROFILE_DELETED";

    readonly DataFolder folder;
    readonly Preferences preferences;
    readonly DeviceKey key;

    public ProfileInformation(DataFolder folder, Preferences preferences, DeviceKey key)
    {
        (this.folder, this.preferences, this.key) = (folder, preferences, key);
        var file = folder.Read(FileName, ReadFile);
        if ((file ?? ReadPreferences()) is not { } stored)
            return;
        (ID, Pin) = (stored.Id, stored.Pin);
        // Restores a missing file, and adds the seal to an older one.
        if (file?.Seal is null)
            SaveProfileInformation();
    }

    public bool HasProfile => ID is not null;

    public string? ID { get; private set; }

    public string? Pin { get; private set; }

    /// <summary>The account whose stored PIN can't be read any more.</summary>
    public string? UnreadableID { get; private set; }

    /// <summary>Whether the player has deleted the last account. The next start then doesn't look for a lost one.</summary>
    public bool WasDeleted => preferences.Has(DeletedPreference);

    /// <summary>Accounts that were replaced by others, the latest one first.</summary>
    public IEnumerable<(string Id, string Pin)> FindFormerAccounts() => folder.ReadBackups(FileName, ReadFile)
        .Select(stored => (stored.Id!, stored.Pin!)).Distinct().Where(account => account != (ID, Pin));

    /// <summary>Switches to another account. The file of the previous one is kept.</summary>
    public void Set(string id, string pin)
    {
        if (HasProfile && (id, pin) != (ID, Pin))
            folder.MoveToBackup(FileName, "another account takes its place");
        if (HasProfile && id != ID)
            UnlinkSocialAccounts();
        (ID, Pin) = (id, pin);
        SaveProfileInformation();
    }

    /// <summary>Deletes the account and all preferences on this computer, but not on the server.</summary>
    public void DeleteProfile()
    {
        (ID, Pin) = (null, null);
        LogDiskErrors(() => folder.Delete(FileName));
        preferences.DeleteAll();
        preferences.SetInt(DeletedPreference, 1);
        preferences.Save();
    }

    /// <summary>
    /// Removes the links on this computer only. On the server, third-party accounts stay linked to the previous account until the player
    /// decides otherwise.
    /// </summary>
    void UnlinkSocialAccounts()
    {
        foreach (var link in SocialService.All.Select(service => new SocialAccountLink(service, preferences)).Where(link => link.IsConnected))
            link.Disconnect();
    }

    Stored ReadFile(byte[] content) => Decrypt(JsonSerializer.Default.DeserializeBytes<Stored>(content));

    Stored? ReadPreferences()
    {
        if (!preferences.Has(IdPreference) || !preferences.Has(PinPreference))
            return null;
        try
        {
            var seal = preferences.Has(SealPreference) ? preferences.GetText(SealPreference) : null;
            return Decrypt(new(preferences.GetText(IdPreference), preferences.GetText(PinPreference), seal));
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException)
        {
            Log.Error($"The account in the preferences can't be read: {exception.Message}");
            return null;
        }
    }

    Stored Decrypt(Stored stored)
    {
        if (string.IsNullOrEmpty(stored.Id) || string.IsNullOrEmpty(stored.Pin))
            throw new FormatException("It contains no account.");
        // Remains set if the decryption throws.
        UnreadableID = stored.Id;
        var decrypted = stored with { Id = stored.Seal is { } seal ? key.Decrypt(seal) : stored.Id, Pin = key.Decrypt(stored.Pin) };
        UnreadableID = null;
        return decrypted;
    }

    void SaveProfileInformation()
    {
        var stored = new Stored(ID, key.Encrypt(Pin!), key.Encrypt(ID!));
        preferences.SetText(IdPreference, stored.Id!);
        preferences.SetText(PinPreference, stored.Pin!);
        preferences.SetText(SealPreference, stored.Seal!);
        preferences.Delete(DeletedPreference);
        preferences.Save();
        LogDiskErrors(() => folder.Write(FileName, JsonSerializer.Default.SerializeToBytes(stored)));
    }

    /// <summary>A failing disk must not keep anybody from playing.</summary>
    static void LogDiskErrors(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The file of the account can't be written or deleted: {exception.Message}");
        }
    }

    /// <param name="Seal">The id again, encrypted, because a damaged plain id could be that of another player.</param>
    sealed record Stored(
        [property: JsonPropertyName("id")] string? Id,
        [property: JsonPropertyName("pin")] string? Pin,
        [property: JsonPropertyName("seal")] string? Seal = null);
}
