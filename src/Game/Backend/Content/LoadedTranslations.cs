namespace Brindlefog;

/// <summary>The result of loading the translations: either texts or an error.</summary>
public sealed record LoadedTranslations(Localizer.LanguageData? Data, TolvanBackend.Error? Error);
