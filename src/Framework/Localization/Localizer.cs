using System.Globalization;

namespace Brindlefog.Framework;

/// <summary>
/// Translates the keys of <see cref="LC"/> into the current language. Only the latest instance is used. It takes over the language of the
/// previous one; the first one has no language until <see cref="ChangeLanguage"/> is called.
/// </summary>
public sealed partial class Localizer
{
    /// <summary>Start of the log entry about a change of language. The language code follows.</summary>
    public const string LanguageLogPrefix = "Texts are shown in ";

    readonly string fallbackLanguage;
    readonly SystemLanguage deviceLanguage;
    LanguageData languageData;
    CultureInfo culture;

    public Localizer(LanguageData languageData, string fallbackLanguage, SystemLanguage? deviceLanguage = null)
    {
        this.languageData = languageData;
        this.fallbackLanguage = fallbackLanguage;
        this.deviceLanguage = deviceLanguage ?? LanguageHelper.DeviceLanguage;
        (CurrentLanguageCode, culture) = (Instance?.CurrentLanguageCode, Culture);
        Instance = this;
    }

    /// <summary>Raised with the language code whenever a language is chosen, even the same one again.</summary>
    public event Action<Localizer, string>? OnLanguageLoaded;

    public static Localizer? Instance { get; private set; }

    /// <summary>How often a language was chosen. Texts compare it with the previous value to notice a change.</summary>
    public static int LoadCount { get; private set; }

    /// <summary>
    /// Formats numbers and dates for the current language. Use it for everything that a player reads, and the invariant culture for
    /// everything that is stored, sent or used as a name.
    /// </summary>
    public static CultureInfo Culture => Instance?.culture ?? CultureInfo.InvariantCulture;

    /// <summary>In lower case; null until a language is chosen.</summary>
    public string? CurrentLanguageCode { get; private set; }

    public IReadOnlyCollection<string> AvailableLanguages => languageData.AvailableLanguages;

    /// <summary>The language of the computer, even if there are no texts in it.</summary>
    internal string DefaultLanguage => NormalizeCode(LanguageHelper.GetLanguageCode(deviceLanguage));

    static Localizer Current =>
        Instance ?? throw new InvalidOperationException("Create a Localizer before reading texts.");

    /// <summary>The text for a key in the current language. Returns a visible marker if it is missing.</summary>
    public static string L(string key) => Current.Localize(key) ?? "";

    /// <summary>Fills the placeholders of a text. Returns the text as it is if the parameters don't match.</summary>
    public static string LocalizeFormatted(string key, params ReadOnlySpan<object?> parameters)
    {
        var text = L(key);
        try
        {
            return string.Format(Culture, text, parameters);
        }
        catch (FormatException)
        {
            Log.Error($"Misformatted localization key '{key}' for {parameters.Length} parameters.");
            return text;
        }
    }

    public string? Localize(string key) => languageData[CurrentLanguageCode, key.Trim()];

    public string? Localize(string languageCode, string key) => languageData[languageCode, key.Trim()];

    /// <summary>
    /// Chooses a language by its code. Null means the language of the computer. A language without texts is replaced by the fallback.
    /// </summary>
    public void ChangeLanguage(string? languageCode)
    {
        var code = NormalizeCode(FindLanguage(languageCode ?? DefaultLanguage) ?? fallbackLanguage);
        if (code != CurrentLanguageCode)
            Log.Info(LanguageLogPrefix + code);
        CurrentLanguageCode = code;
        culture = LanguageHelper.GetCulture(code);
        Fonts.Language = culture.Name;
        LoadCount++;
        OnLanguageLoaded?.Invoke(this, code);
    }

    /// <summary>The language of the computer if there are texts in it, otherwise the fallback.</summary>
    public string GetSupportedDefaultLanguage() => FindLanguage(DefaultLanguage) ?? NormalizeCode(fallbackLanguage);

    /// <summary>Replaces the texts. Those on the screen stay until a language is chosen again.</summary>
    public void UpdateLanguageData(LanguageData languageData) => this.languageData = languageData;

    // The code for Czech is "cs" in cultures, but has always been "cz" in the texts.
    string? FindLanguage(string code)
    {
        if (languageData[code] is not null)
            return code;

        var otherName = code switch { "cs" => "cz", "cz" => "cs", _ => null };
        return otherName is not null && languageData[otherName] is not null ? otherName : null;
    }

    static string NormalizeCode(string code) => code.ToLowerInvariant().Trim();
}
