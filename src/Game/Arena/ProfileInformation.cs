using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The account of this installation: the id and the PIN that the server gave out. A file holds both; the preferences hold
/// them a second time, for the day the file can't be read.
/// </summary>
public sealed class ProfileInformation
{
    const string FileName = "ProfileInfo.dat";
    const string IdPreference = "PROFILE_ID";
    const string PinPreference = "PROFILE_PIN";

    readonly DataFolder folder;
    readonly Preferences preferences;
    readonly DeviceKey key;

    public ProfileInformation(DataFolder folder, Preferences preferences, DeviceKey key)
    {
        (this.folder, this.preferences, this.key) = (folder, preferences, key);
        if ((ReadFile() ?? ReadPreferences()) is { } found)
            (ID, Pin) = found;
    }

    /// <summary>Whether this installation has an account to log in with.</summary>
    public bool HasProfile => ID is not null;

    public string? ID { get; private set; }

    public string? Pin { get; private set; }

    /// <summary>Takes another account from now on.</summary>
    public void Set(string id, string pin)
    {
        (ID, Pin) = (id, pin);
        SaveProfileInformation();
    }

    /// <summary>Forgets the account, and every preference with it.</summary>
    public void DeleteProfile()
    {
        (ID, Pin) = (null, null);
        Guarded(() => folder.Delete(FileName));
        preferences.DeleteAll();
        preferences.Save();
    }

    (string ID, string Pin)? ReadFile()
    {
        (string, string)? found = null;
        Guarded(() =>
        {
            if (folder.Read(FileName) is not { } content)
                return;
            try
            {
                var stored = JsonSerializer.Default.DeserializeBytes<Stored>(content);
                found = (stored.Id!, key.Decrypt(stored.Pin!));
            }
            catch (Exception exception) when (exception is JsonException or FormatException or CryptographicException or ArgumentNullException)
            {
                folder.PutAside(FileName, exception.Message);
            }
        });
        return found;
    }

    (string ID, string Pin)? ReadPreferences()
    {
        if (!preferences.Has(IdPreference) || !preferences.Has(PinPreference))
            return null;
        try
        {
            (ID, Pin) = (preferences.GetText(IdPreference), key.Decrypt(preferences.GetText(PinPreference)));
            SaveProfileInformation();
            return (ID, Pin);
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException)
        {
            Log.Error($"The account in the preferences can't be read: {exception.Message}");
            return null;
        }
    }

    void SaveProfileInformation()
    {
        var pin = key.Encrypt(Pin!);
        preferences.SetText(IdPreference, ID!);
        preferences.SetText(PinPreference, pin);
        preferences.Save();
        Guarded(() => folder.Write(FileName, JsonSerializer.Default.SerializeToBytes(new Stored(ID, pin))));
    }

    /// <summary>A disk that refuses doesn't keep anybody from playing.</summary>
    static void Guarded(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The account's file: {exception.Message}");
        }
    }

    sealed record Stored([property: JsonPropertyName("id")] string? Id, [property: JsonPropertyName("pin")] string? Pin);
}
