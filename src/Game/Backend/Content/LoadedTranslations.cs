namespace Brindlefog;

/// <summary>How loading the translations ended: either there are texts or an error.</summary>
public sealed record LoadedTranslations(Localizer.LanguageData? Data, TolvanBackend.Error? Error);
