namespace Brindlefog.Utilities;

/// <summary>For those who must not go on with another language than the one that was meant.</summary>
public static class SystemLanguageExtensions
{
    public static string GetLanguageCode(this SystemLanguage language) => Enum.IsDefined(language)
        ? LanguageHelper.GetLanguageCode(language)
        : throw new ArgumentOutOfRangeException(nameof(language), language, null);

    public static SystemLanguage ParseLanguageCode(string code) =>
        LanguageHelper.Find(code) ?? throw new ArgumentOutOfRangeException(nameof(code), code, null);
}
