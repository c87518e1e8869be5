namespace Brindlefog.Utilities;

/// <summary>
/// Converts language codes as <see cref="LanguageHelper"/> does, but throws instead of falling back to another language.
/// </summary>
public static class SystemLanguageExtensions
{
    public static string GetLanguageCode(this SystemLanguage language) => Enum.IsDefined(language)
        ? LanguageHelper.GetLanguageCode(language)
        : throw new ArgumentOutOfRangeException(nameof(language), language, null);

    public static SystemLanguage ParseLanguageCode(string code) =>
        LanguageHelper.Find(code) ?? throw new ArgumentOutOfRangeException(nameof(code), code, null);
}
