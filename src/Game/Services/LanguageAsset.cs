namespace Brindlefog;

/// <summary>A value that differs between languages.</summary>
/// <param name="Default">For all other languages.</param>
/// <param name="Overrides">Languages with a value of their own.</param>
public sealed record LanguageAsset<T>(T Default, IReadOnlyList<(SystemLanguage Language, T Value)> Overrides)
{
    public IEnumerable<SystemLanguage> SupportedLanguages => Overrides.Select(entry => entry.Language);

    public T Get(SystemLanguage language)
    {
        foreach (var (overrideLanguage, value) in Overrides)
            if (overrideLanguage == language)
                return value;
        return Default;
    }
}

public static class LanguageAssetExtensions
{
    public static T GetForCurrentLanguage<T>(this LanguageAsset<T> asset) => asset.Get(ServiceManager.GetService<LanguageService>().CurrentLanguage);
}
