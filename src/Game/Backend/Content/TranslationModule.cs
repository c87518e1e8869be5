using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>
/// Texts by their keys, in the language of the computer, from a copy in the data folder that follows the server. The game's own
/// screens ask the <see cref="Localizer"/>; this is for what has to speak without it.
/// </summary>
/// <param name="backend">From which the texts come.</param>
/// <param name="folder">Keeps the copy.</param>
/// <param name="version">Of the texts; other ones are left alone.</param>
/// <param name="fallbackLanguage">Speaks where another one has no text.</param>
public sealed class TranslationModule(TolvanBackend backend, DataFolder folder, string version, string fallbackLanguage = "en") : IModule
{
    const string FileName = "translationData.txt";

    /// <summary>How a text begins that nobody has written yet: with the number of a page that isn't there.</summary>
    const string Missing = "40";

    string version = version;
    string fallbackLanguage = fallbackLanguage;
    AllLanguageData allData = new();
    Dictionary<string, string> texts = [];
    string language = LanguageHelper.GetLanguageCode(LanguageHelper.DeviceLanguage).ToLowerInvariant();
    bool isLoaded;

    /// <summary>Whoever listens is called once and forgotten.</summary>
    public event Action? OnLanguageLoaded;

    public void OnRegister() => Load().Forget();

    /// <summary>What is loaded from now on is of this version.</summary>
    public void SetTranslationModule(string version, string fallbackLanguage) => (this.version, this.fallbackLanguage) = (version, fallbackLanguage);

    public async Task Load()
    {
        var server = await FindLastModification();
        var copy = await folder.ReadAsync(FileName, content => JsonSerializer.Default.DeserializeBytes<AllLanguageData>(content));
        if (copy.Value is { } known)
        {
            Log.Info("Loading local language data");
            allData = known;
        }
        if (copy.Value is null || Parse(allData.LastModified?.Date) < server)
            await Download(server);
        SetUpLanguage();
    }

    public string GetTranslation(string key)
    {
        key = key.Trim();
        if (!isLoaded && texts.Count == 0)
            return "translation not loaded yet";
        return texts.GetValueOrDefault(key) ?? "translation not found for " + key;
    }

    /// <summary>Nothing happens for a language without texts.</summary>
    public void ChangeLanguage(string languageCode)
    {
        if (allData.Content.ContainsKey(languageCode))
            texts = Read(languageCode);
    }

    /// <summary>The computer may speak a language that the texts don't.</summary>
    public void CheckProjectLanguages()
    {
        if (!allData.Content.ContainsKey(language))
            language = "en";
    }

    public bool IsTranslationLoaded() => texts.Count > 0;

    public IReadOnlyCollection<string> GetAvailableLanguages() => allData.Content.Keys;

    static DateTime Parse(string? date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : DateTime.MinValue;

    async Task<DateTime> FindLastModification()
    {
        try
        {
            var versions = JsonSerializer.Default.DeserializeBytes<List<Localizer.TranslationVersion>>(await backend.GetTranslationVersions());
            return Parse(versions.LastOrDefault(entry => entry.Active && entry.Version == version)?.TimeStamp?.Date);
        }
        catch (Exception exception) when (exception is ContentException or System.Text.Json.JsonException)
        {
            Log.Warning($"Nobody tells when the texts changed: {exception.Message}");
            return DateTime.MinValue;
        }
    }

    /// <summary>Where that fails, the texts at hand stay.</summary>
    async Task Download(DateTime changed)
    {
        try
        {
            allData = await backend.GetTranslation(
                version, Math.Truncate(Math.Max(0, (changed - DateTime.UnixEpoch).TotalSeconds)),
                content => "[]"u8.SequenceEqual(content) ? allData : JsonSerializer.Default.DeserializeBytes<AllLanguageData>(content));
            await folder.WriteAsync(FileName, Encoding.UTF8.GetBytes(JsonSerializer.Default.Serialize(allData)));
        }
        catch (Exception exception) when (exception is ContentException or System.Text.Json.JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The texts can't be renewed: {exception.Message}");
        }
    }

    void SetUpLanguage()
    {
        CheckProjectLanguages();
        if (allData.Content.Count > 0)
        {
            if (!allData.Content.ContainsKey(fallbackLanguage))
                throw new InvalidOperationException("The fallbackLanguage is not set on the server!");
            texts = Read(allData.Content.ContainsKey(language) ? language : fallbackLanguage);
        }
        isLoaded = true;
        var waiting = OnLanguageLoaded;
        OnLanguageLoaded = null;
        waiting?.Invoke();
    }

    Dictionary<string, string> Read(string languageCode)
    {
        var fallback = allData.Content[fallbackLanguage];
        return allData.Content[languageCode].ToDictionary(
            text => text.Key, text => text.Value.StartsWith(Missing, StringComparison.Ordinal) ? fallback.GetValueOrDefault(text.Key, text.Value) : text.Value);
    }
}
