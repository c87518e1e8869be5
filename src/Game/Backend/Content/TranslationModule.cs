using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>
/// Texts by key in the computer's language, from a copy in the data folder that is updated from the server. For code that runs without the
/// <see cref="Localizer"/>, which the game's own screens use.
/// </summary>
/// <param name="folder">Stores the copy.</param>
/// <param name="version">Only texts of this version are loaded.</param>
/// <param name="fallbackLanguage">Used for texts that aren't translated.</param>
public sealed class TranslationModule(TolvanBackend backend, DataFolder folder, string version, string fallbackLanguage = "en") : IModule
{
    const string FileName = "translationData.txt";

    /// <summary>Prefix of texts that aren't translated, as in "404".</summary>
    const string UntranslatedPrefix = "40";

    string version = version;
    string fallbackLanguage = fallbackLanguage;
    AllLanguageData allData = new();
    Dictionary<string, string> texts = [];
    string language = LanguageHelper.GetLanguageCode(LanguageHelper.DeviceLanguage).ToLowerInvariant();
    bool isLoaded;

    /// <summary>Each subscriber is called only once.</summary>
    public event Action? OnLanguageLoaded;

    public void OnRegister() => Load().Forget();

    /// <summary>Takes effect at the next load.</summary>
    public void SetTranslationModule(string version, string fallbackLanguage) => (this.version, this.fallbackLanguage) = (version, fallbackLanguage);

    public async Task Load()
    {
        var serverDate = await GetLastModification();
        var stored = await folder.ReadAsync(FileName, content => JsonSerializer.Default.DeserializeBytes<AllLanguageData>(content));
        if (stored.Value is { } storedData)
        {
            Log.Info("Loading local language data");
            allData = storedData;
        }
        if (stored.Value is null || ParseDate(allData.LastModified?.Date) < serverDate)
            await Download(serverDate);
        ApplyLanguage();
    }

    public string GetTranslation(string key)
    {
        key = key.Trim();
        if (!isLoaded && texts.Count == 0)
            return "translation not loaded yet";
        return texts.GetValueOrDefault(key) ?? "translation not found for " + key;
    }

    /// <summary>Ignored if the language has no texts.</summary>
    public void ChangeLanguage(string languageCode)
    {
        if (allData.Content.ContainsKey(languageCode))
            texts = GetTexts(languageCode);
    }

    /// <summary>Falls back to English if the computer's language has no texts.</summary>
    public void CheckProjectLanguages()
    {
        if (!allData.Content.ContainsKey(language))
            language = "en";
    }

    public bool IsTranslationLoaded() => texts.Count > 0;

    public IReadOnlyCollection<string> GetAvailableLanguages() => allData.Content.Keys;

    static DateTime ParseDate(string? date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : DateTime.MinValue;

    async Task<DateTime> GetLastModification()
    {
        try
        {
            var versions = JsonSerializer.Default.DeserializeBytes<List<Localizer.TranslationVersion>>(await backend.GetTranslationVersions());
            return ParseDate(versions.LastOrDefault(entry => entry.Active && entry.Version == version)?.TimeStamp?.Date);
        }
        catch (Exception exception) when (exception is ContentException or System.Text.Json.JsonException)
        {
            Log.Warning($"Can't find out whether there are newer texts: {exception.Message}");
            return DateTime.MinValue;
        }
    }

    /// <summary>If this fails, the current texts stay.</summary>
    async Task Download(DateTime serverDate)
    {
        try
        {
            // An empty list means that there is nothing newer.
            allData = await backend.GetTranslation(
                version, Math.Truncate(Math.Max(0, (serverDate - DateTime.UnixEpoch).TotalSeconds)),
                content => "[]"u8.SequenceEqual(content) ? allData : JsonSerializer.Default.DeserializeBytes<AllLanguageData>(content));
            await folder.WriteAsync(FileName, Encoding.UTF8.GetBytes(JsonSerializer.Default.Serialize(allData)));
        }
        catch (Exception exception) when (exception is ContentException or System.Text.Json.JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The texts can't be updated: {exception.Message}");
        }
    }

    void ApplyLanguage()
    {
        CheckProjectLanguages();
        if (allData.Content.Count > 0)
        {
            if (!allData.Content.ContainsKey(fallbackLanguage))
                throw new InvalidOperationException("The fallbackLanguage is not set on the server!");
            texts = GetTexts(allData.Content.ContainsKey(language) ? language : fallbackLanguage);
        }
        isLoaded = true;
        var subscribers = OnLanguageLoaded;
        OnLanguageLoaded = null;
        subscribers?.Invoke();
    }

    Dictionary<string, string> GetTexts(string languageCode)
    {
        var fallback = allData.Content[fallbackLanguage];
        return allData.Content[languageCode].ToDictionary(
            text => text.Key,
            text => text.Value.StartsWith(UntranslatedPrefix, StringComparison.Ordinal) ? fallback.GetValueOrDefault(text.Key, text.Value) : text.Value);
    }
}
