namespace Brindlefog.Utilities;

/// <summary>The language codes of Tolvan's web pages. Some of them are country codes.</summary>
public static class TolvanLanguageHelper
{
    /// <summary>The codes that differ from those of <see cref="LanguageHelper"/>.</summary>
    static readonly (SystemLanguage Language, string Code)[] ownCodes =
    [
        (SystemLanguage.Czech, "CZ"),
        (SystemLanguage.Danish, "DK"),
        (SystemLanguage.Greek, "GR"),
        (SystemLanguage.Korean, "KR"),
        (SystemLanguage.Portuguese, "BR"),
        (SystemLanguage.Swedish, "SE"),
        (SystemLanguage.Vietnamese, "VN"),
    ];

    static readonly string[] portalLanguageCodes =
        ["BG", "CZ", "DK", "DE", "GR", "ES", "FR", "HR", "IR", "IT", "HU", "NL", "PL", "RO", "RU", "SE", "TR", "EN"];

    public static string GetLanguageCode(SystemLanguage language) =>
        Array.Find(ownCodes, own => own.Language == language).Code ?? LanguageHelper.GetLanguageCode(language);

    /// <summary>Accepts these codes and those of <see cref="LanguageHelper"/>.</summary>
    public static SystemLanguage GetSystemLanguageForCode(string code)
    {
        foreach (var own in ownCodes)
            if (own.Code.Equals(code, StringComparison.OrdinalIgnoreCase))
                return own.Language;
        return LanguageHelper.GetSystemLanguageForCode(code);
    }

    public static string GetSystemLanguageCode() => GetLanguageCode(LanguageHelper.DeviceLanguage);

    /// <summary>The code of a language, or of the computer's own for null. It is "EN" if the portal doesn't have that language.</summary>
    public static string GetValidPortalLanguageCode(SystemLanguage? language = null)
    {
        var code = GetLanguageCode(language ?? LanguageHelper.DeviceLanguage);
        return portalLanguageCodes.Contains(code) ? code : "EN";
    }
}
