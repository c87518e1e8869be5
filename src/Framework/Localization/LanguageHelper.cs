/*
 * Converts between languages, upper-case codes and cultures by scanning one fixed table. A
 * language becomes a code through that table, and a code becomes a culture through a second,
 * smaller one. The way back starts from a code or from a culture's ISO name and ends in Find,
 * except for names that need a case of their own. Lookups by code ignore case, and a search that
 * finds no row ends in a default.
 */
using System.Globalization;

namespace Brindlefog.Framework;

/// <summary>Between the language of the computer, the two-letter codes of texts and services, and cultures.</summary>
public static class LanguageHelper
{
    /// <summary>
    /// Row order matters because a search by code takes the first match: "EN" gives English rather
    /// than Unknown, and "ZH" gives Chinese rather than one of its two variants. The table must
    /// also stay above DeviceLanguage, whose initializer searches it, since static initializers run
    /// from top to bottom.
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

    // Where our codes are not the ones that cultures go by.
    static readonly (string Ours, string Culture)[] cultureNames =
    [
        ("BY", "be"),
        ("CZ", "cs"),
        ("IN", "id"),
        ("IW", "he"),
        ("EN", "en-GB"),
    ];

    /// <summary>The language this computer speaks, as it was when the game started.</summary>
    public static SystemLanguage DeviceLanguage { get; } = GetSystemLanguage(CultureInfo.CurrentUICulture);

    /// <summary>Two letters in upper case; "EN" for a language we have never heard of.</summary>
    public static string GetLanguageCode(SystemLanguage language)
    {
        foreach (var entry in languages)
            if (entry.Language == language)
                return entry.Code;

        // Unknown doesn't get here, as it has its own row.
        return "EN";
    }

    /// <summary>The first language with this code, or the computer's own when none has it.</summary>
    public static SystemLanguage GetSystemLanguageByCode(string? languageCode) =>
        Find("cz".Equals(languageCode, StringComparison.OrdinalIgnoreCase) ? "cs" : languageCode) ?? DeviceLanguage;

    /// <summary>
    /// A new list in table order, including Unknown. An index here fits the same index in
    /// GetAvailableLanguageCodes.
    /// </summary>
    public static IReadOnlyList<SystemLanguage> GetAvailableLanguages() => [.. languages.Select(entry => entry.Language)];

    /// <summary>
    /// Codes repeat where languages share them: "EN" occurs twice and "ZH" three times.
    /// </summary>
    public static IReadOnlyList<string> GetAvailableLanguageCodes() => [.. languages.Select(entry => entry.Code)];

    /// <summary>How numbers and dates are written in the language with this code.</summary>
    public static CultureInfo GetCulture(string languageCode)
    {
        // A code without a row in cultureNames serves as the culture name itself: "DE" stays "DE",
        // while "IN" becomes "id".
        var name = languageCode;
        foreach (var entry in cultureNames)
            if (entry.Ours.Equals(languageCode, StringComparison.OrdinalIgnoreCase))
                name = entry.Culture;

        try
        {
            return CultureInfo.GetCultureInfo(name);
        }
        catch (CultureNotFoundException)
        {
            // Callers still get a usable number and date format when the platform rejects the
            // name.
            return CultureInfo.InvariantCulture;
        }
    }

    /// <summary>The language of a culture; Unknown for one that is not in our list.</summary>
    public static SystemLanguage GetSystemLanguage(CultureInfo culture)
    {
        var iso = culture.TwoLetterISOLanguageName;
        // Cases are needed where the table has another code, such as "IW" for "he" or "NO" for
        // "nb", and for "zh", where Find would only give plain Chinese. Other names are searched
        // directly, so "hr" gives SerboCroatian too.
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
    /// Doesn't trim white space. Null matches no row, and each caller picks its own default for a
    /// null result.
    /// </summary>
    static SystemLanguage? Find(string? code)
    {
        foreach (var entry in languages)
            if (entry.Code.Equals(code, StringComparison.OrdinalIgnoreCase))
                return entry.Language;

        return null;
    }

    /// <summary>
    /// Script or region decides: "zh-Hant" and "zh-TW" are traditional, while plain "zh" and
    /// "zh-CN" are not.
    /// </summary>
    static bool IsTraditional(CultureInfo culture) =>
        culture.Name.Contains("Hant", StringComparison.Ordinal)
        || culture.Name.EndsWith("TW", StringComparison.Ordinal)
        || culture.Name.EndsWith("HK", StringComparison.Ordinal)
        || culture.Name.EndsWith("MO", StringComparison.Ordinal);
}
