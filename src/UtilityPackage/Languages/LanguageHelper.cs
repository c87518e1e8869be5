/*
 * Translates languages through one table, which is read in both directions: GetLanguageCode goes
 * from language to code, and Find from code to language. Store names pass through a second table
 * first, and cultures go through GetSystemLanguage, which handles the ISO codes that the main
 * table spells differently. The lookups that build on Find differ in their fallback: English, the
 * computer's language or Unknown. DeviceLanguage is computed while the class is initialized and
 * already searches the main table, so that table must stay declared above it.
 */
using System.Globalization;

namespace Brindlefog.Utilities;

/// <summary>Converts between system languages, the two-letter codes of texts and services, and cultures.</summary>
public static class LanguageHelper
{
    const string English = "EN";

    /// <summary>
    /// Stays null while no culture matches, so the search through all cultures is then repeated on
    /// the next call.
    /// </summary>
    static CultureInfo? defaultCultureInfo;

    /// <summary>
    /// Each language has one row, but codes repeat, and a search by code takes the first row.
    /// English must therefore stay before Unknown, and Chinese before its two variants: "EN" gives
    /// English and "ZH" gives Chinese.
    /// </summary>
    static readonly (SystemLanguage Language, string Code)[] languages =
    [
        (SystemLanguage.Afrikaans, "AF"),
        (SystemLanguage.Arabic, "AR"),
        (SystemLanguage.Basque, "EU"),
        (SystemLanguage.Belarusian, "BY"),
        (SystemLanguage.Bulgarian, "BG"),
        (SystemLanguage.Catalan, "CA"),
        (SystemLanguage.Chinese, "ZH"),
        (SystemLanguage.Czech, "CS"),
        (SystemLanguage.Danish, "DA"),
        (SystemLanguage.Dutch, "NL"),
        (SystemLanguage.English, "EN"),
        (SystemLanguage.Estonian, "ET"),
        (SystemLanguage.Faroese, "FO"),
        (SystemLanguage.Finnish, "FI"),
        (SystemLanguage.French, "FR"),
        (SystemLanguage.German, "DE"),
        (SystemLanguage.Greek, "EL"),
        (SystemLanguage.Hebrew, "IW"),
        (SystemLanguage.Hungarian, "HU"),
        (SystemLanguage.Icelandic, "IS"),
        (SystemLanguage.Indonesian, "IN"),
        (SystemLanguage.Italian, "IT"),
        (SystemLanguage.Japanese, "JA"),
        (SystemLanguage.Korean, "KO"),
        (SystemLanguage.Latvian, "LV"),
        (SystemLanguage.Lithuanian, "LT"),
        (SystemLanguage.Norwegian, "NO"),
        (SystemLanguage.Polish, "PL"),
        (SystemLanguage.Portuguese, "PT"),
        (SystemLanguage.Romanian, "RO"),
        (SystemLanguage.Russian, "RU"),
        (SystemLanguage.SerboCroatian, "HR"),
        (SystemLanguage.Slovak, "SK"),
        (SystemLanguage.Slovenian, "SL"),
        (SystemLanguage.Spanish, "ES"),
        (SystemLanguage.Swedish, "SV"),
        (SystemLanguage.Thai, "TH"),
        (SystemLanguage.Turkish, "TR"),
        (SystemLanguage.Ukrainian, "UK"),
        (SystemLanguage.Unknown, "EN"),
        (SystemLanguage.Vietnamese, "VI"),
        (SystemLanguage.ChineseSimplified, "ZH"),
        (SystemLanguage.ChineseTraditional, "ZH"),
    ];

    /// <summary>
    /// Keys must match exactly, including case. Both Chinese names end up as "ZH", because the code
    /// is looked up from the language: "tchinese" gives ChineseTraditional, then "ZH".
    /// </summary>
    static readonly Dictionary<string, SystemLanguage> steamLanguages = new(StringComparer.Ordinal)
    {
        ["arabic"] = SystemLanguage.Arabic,
        ["bulgarian"] = SystemLanguage.Bulgarian,
        ["schinese"] = SystemLanguage.ChineseSimplified,
        ["tchinese"] = SystemLanguage.ChineseTraditional,
        ["czech"] = SystemLanguage.Czech,
        ["danish"] = SystemLanguage.Danish,
        ["dutch"] = SystemLanguage.Dutch,
        ["english"] = SystemLanguage.English,
        ["finnish"] = SystemLanguage.Finnish,
        ["french"] = SystemLanguage.French,
        ["german"] = SystemLanguage.German,
        ["greek"] = SystemLanguage.Greek,
        ["hungarian"] = SystemLanguage.Hungarian,
        ["italian"] = SystemLanguage.Italian,
        ["japanese"] = SystemLanguage.Japanese,
        ["koreana"] = SystemLanguage.Korean,
        ["norwegian"] = SystemLanguage.Norwegian,
        ["polish"] = SystemLanguage.Polish,
        ["portuguese"] = SystemLanguage.Portuguese,
        ["romanian"] = SystemLanguage.Romanian,
        ["russian"] = SystemLanguage.Russian,
        ["spanish"] = SystemLanguage.Spanish,
        ["swedish"] = SystemLanguage.Swedish,
        ["thai"] = SystemLanguage.Thai,
        ["turkish"] = SystemLanguage.Turkish,
        ["ukrainian"] = SystemLanguage.Ukrainian,
    };

    // Codes that differ from the names of the cultures. The game's English is British.
    static readonly (string Code, string Culture)[] cultureNames =
    [
        ("BY", "be"),
        ("CZ", "cs"),
        ("IN", "id"),
        ("IW", "he"),
        ("EN", "en-GB"),
    ];

    /// <summary>The language of the computer when the game started.</summary>
    public static SystemLanguage DeviceLanguage { get; } = GetSystemLanguage(CultureInfo.CurrentUICulture);

    /// <summary>Two letters in upper case; "EN" for an unknown language.</summary>
    public static string GetLanguageCode(SystemLanguage language)
    {
        foreach (var entry in languages)
            if (entry.Language == language)
                return entry.Code;

        // Reached only for a value without a row. Unknown has its own row, which also says "EN".
        return English;
    }

    /// <summary>The code for a language name of the store, such as "schinese".</summary>
    public static string GetSteamLanguageCode(string steamLanguage) =>
        steamLanguages.TryGetValue(steamLanguage, out var language) ? GetLanguageCode(language) : English;

    /// <summary>The first language with this code, or English if there is none.</summary>
    public static SystemLanguage GetSystemLanguageForCode(string code) => Find(code) ?? SystemLanguage.English;

    /// <summary>The first language with this code, or the computer's own if there is none.</summary>
    public static SystemLanguage GetSystemLanguageByCode(string? languageCode) =>
        Find("cz".Equals(languageCode, StringComparison.OrdinalIgnoreCase) ? "cs" : languageCode) ?? DeviceLanguage;

    /// <summary>
    /// In table order, including Unknown and all three Chinese entries.
    /// </summary>
    public static IReadOnlyList<SystemLanguage> GetAvailableLanguages() => [.. languages.Select(entry => entry.Language)];

    /// <summary>
    /// Parallel to GetAvailableLanguages, index by index. Codes aren't made unique, so "EN" appears
    /// twice and "ZH" three times.
    /// </summary>
    public static IReadOnlyList<string> GetAvailableLanguageCodes() => [.. languages.Select(entry => entry.Code)];

    /// <summary>
    /// The culture of a language, or null. The first one that is found is cached, and later calls return it for every language.
    /// </summary>
    public static CultureInfo? GetDefaultCultureInfo(SystemLanguage language) => defaultCultureInfo ??= CultureInfo
        .GetCultures(CultureTypes.AllCultures)
        .FirstOrDefault(culture => culture.EnglishName.Contains(language.ToString(), StringComparison.Ordinal) && !culture.IsNeutralCulture);

    /// <summary>The culture that formats numbers and dates for a language code.</summary>
    public static CultureInfo GetCulture(string languageCode)
    {
        // A code without a row in cultureNames is itself used as the culture name, which works for
        // "DE" because culture names ignore case. "EN" becomes "en-GB".
        var name = languageCode;
        foreach (var entry in cultureNames)
            if (entry.Code.Equals(languageCode, StringComparison.OrdinalIgnoreCase))
                name = entry.Culture;

        try
        {
            return CultureInfo.GetCultureInfo(name);
        }
        catch (CultureNotFoundException)
        {
            // Numbers and dates still get a usable format if the name is rejected. A null code
            // doesn't end up here, since its ArgumentNullException isn't caught.
            return CultureInfo.InvariantCulture;
        }
    }

    /// <summary>The language of a culture, or <see cref="SystemLanguage.Unknown"/>.</summary>
    public static SystemLanguage GetSystemLanguage(CultureInfo culture)
    {
        var iso = culture.TwoLetterISOLanguageName;
        // The arms cover ISO codes that the table lacks, such as "he" for its "IW", and "zh", for
        // which Find would return Chinese without telling the scripts apart. Other codes go to
        // Find: "de-AT" has the ISO code "de" and gives German.
        return iso switch
        {
            "be" => SystemLanguage.Belarusian,
            "bs" or "sr" => SystemLanguage.SerboCroatian,
            "he" => SystemLanguage.Hebrew,
            "id" => SystemLanguage.Indonesian,
            "nb" or "nn" => SystemLanguage.Norwegian,
            "zh" => IsTraditional(culture) ? SystemLanguage.ChineseTraditional : SystemLanguage.ChineseSimplified,
            _ => Find(iso) ?? SystemLanguage.Unknown,
        };
    }

    /// <summary>
    /// Ignores case and returns null for a null or unlisted code, so that callers can choose their
    /// own fallback.
    /// </summary>
    internal static SystemLanguage? Find(string? code)
    {
        foreach (var entry in languages)
            if (entry.Code.Equals(code, StringComparison.OrdinalIgnoreCase))
                return entry.Language;

        return null;
    }

    /// <summary>
    /// The endings catch names that give a region but no script, such as "zh-TW". Names that match
    /// nothing here, such as "zh" or "zh-CN", count as simplified.
    /// </summary>
    static bool IsTraditional(CultureInfo culture) =>
        culture.Name.Contains("Hant", StringComparison.Ordinal)
        || culture.Name.EndsWith("TW", StringComparison.Ordinal)
        || culture.Name.EndsWith("HK", StringComparison.Ordinal)
        || culture.Name.EndsWith("MO", StringComparison.Ordinal);
}
