using System.Globalization;
using System.Text;

namespace Brindlefog.Utilities;

/// <summary>
/// Obfuscates preferences. This isn't secure encryption, so don't use it for secrets. Values that are stored as plain text can be read
/// too, and are obfuscated when they are set again. Each thread has its own store and key.
/// </summary>
public static class PrefsEncrypted
{
    const string KeySuffix = "_encoded";

    [ThreadStatic] static Preferences? preferences;
    [ThreadStatic] static string? secret;

    static Preferences Store => preferences ?? throw NotReady;

    static InvalidOperationException NotReady => new("Call Setup before using the preferences.");

    /// <param name="newSecret">The key. Values that were written with another one can't be read.</param>
    public static void Setup(Preferences store, string newSecret)
    {
        ArgumentException.ThrowIfNullOrEmpty(newSecret);
        (preferences, secret) = (store, newSecret);
    }

    public static void SetString(string key, string value)
    {
        Store.Delete(key);
        Store.SetText(key + KeySuffix, Encode(value));
    }

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <exception cref="FormatException">The stored value was changed from outside.</exception>
    public static string GetString(string key) => Find(key) ?? Store.GetText(key);

    /// <inheritdoc cref="GetString"/>
    public static int GetInt(string key, int defaultValue = 0) => Find(key) is { } text
        ? int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : defaultValue
        : Store.GetInt(key, defaultValue);

    /// <inheritdoc cref="GetString"/>
    public static float GetFloat(string key, float defaultValue = 0) => Find(key) is { } text
        ? float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : defaultValue
        : Store.GetFloat(key, defaultValue);

    public static bool HasKey(string key) => Store.Has(key + KeySuffix) || Store.Has(key);

    public static void DeleteKey(string key)
    {
        Store.Delete(key);
        Store.Delete(key + KeySuffix);
    }

    /// <summary>Deletes all preferences in the store, not only those of this class.</summary>
    public static void DeleteAll() => Store.DeleteAll();

    public static void Save() => Store.Save();

    public static string Encode(string value) => Convert.ToBase64String(Encoding.UTF8.GetBytes(Scramble(value)));

    public static string Encode(int value) => Encode(value.ToString(CultureInfo.InvariantCulture));

    public static string Encode(float value) => Encode(value.ToString(CultureInfo.InvariantCulture));

    public static string Decode(string value) => Scramble(Encoding.UTF8.GetString(Convert.FromBase64String(value)));

    static string? Find(string key) => Store.Has(key + KeySuffix) ? Decode(Store.GetText(key + KeySuffix)) : null;

    /// <summary>Restores the text when it is called a second time.</summary>
    static string Scramble(string text)
    {
        var key = secret ?? throw NotReady;
        return string.Create(text.Length, (text, key), static (characters, state) =>
        {
            for (var i = 0; i < characters.Length; i++)
                characters[i] = (char)(state.text[i] ^ state.key[i % state.key.Length]);
        });
    }
}
