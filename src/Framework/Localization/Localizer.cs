using System.Globalization;

namespace Brindlefog.Framework;

/// <summary>
/// Turns the keys of <see cref="LC"/> into texts of the chosen language. There is one translator at a time, the one
/// created last. It goes on in the language of the one before; the first one has none until somebody chooses.
/// </summary>
public sealed partial class Localizer
{
    /// <summary>How the log tells of another language, with its code behind.</summary>
    public const string NewLanguage = "Texts are shown in ";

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

    /// <summary>Raised with the new code each time a language is chosen, also when it is the same again.</summary>
    public event Action<Localizer, string>? OnLanguageLoaded;

    public static Localizer? Instance { get; private set; }

    /// <summary>How often a language was chosen. Whoever shows texts compares it with what it was before.</summary>
    public static int LoadCount { get; private set; }

    /// <summary>
    /// How the chosen language writes numbers and dates. Everything a player reads is formatted with this one;
    /// what is stored, sent or used as a name is formatted with the invariant culture.
    /// </summary>
    public static CultureInfo Culture => Instance?.culture ?? CultureInfo.InvariantCulture;

    /// <summary>Lower case, null until a language was chosen.</summary>
    public string? CurrentLanguageCode { get; private set; }

    public IReadOnlyCollection<string> AvailableLanguages => languageData.AvailableLanguages;

    internal string DefaultLanguage => Lower(LanguageHelper.GetLanguageCode(deviceLanguage));

    static Localizer Current =>
        Instance ?? throw new InvalidOperationException("There is no translator yet: create a Localizer before asking for texts.");

    public static string L(string key) => Current.Localize(key) ?? "";

    /// <summary>The text with its placeholders filled, or the bare text if they do not fit together.</summary>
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

    /// <summary>Chooses a language by its code, the computer's own for null, the fallback for one without texts.</summary>
    public void ChangeLanguage(string? languageCode)
    {
        var code = Lower(FindLanguage(languageCode ?? DefaultLanguage) ?? fallbackLanguage);
        if (code != CurrentLanguageCode)
            Log.Info(NewLanguage + code);
        CurrentLanguageCode = code;
        culture = LanguageHelper.GetCulture(code);
        Fonts.Language = culture.Name;
        LoadCount++;
        OnLanguageLoaded?.Invoke(this, code);
    }

    /// <summary>The computer's language if we have texts in it, else the fallback. Changes nothing.</summary>
    public string GetSupportedDefaultLanguage() => FindLanguage(DefaultLanguage) ?? Lower(fallbackLanguage);

    /// <summary>Takes new texts. What is shown already stays until the next choice of a language.</summary>
    public void UpdateLanguageData(LanguageData languageData) => this.languageData = languageData;

    // Computers call Czech "cs", our texts have always called it "cz".
    string? FindLanguage(string code)
    {
        if (languageData[code] is not null)
            return code;

        var otherName = code switch { "cs" => "cz", "cz" => "cs", _ => null };
        return otherName is not null && languageData[otherName] is not null ? otherName : null;
    }

    static string Lower(string code) => code.ToLowerInvariant().Trim();
}
