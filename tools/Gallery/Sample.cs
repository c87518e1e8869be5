namespace Gallery;

/// <summary>Loads the gallery's own pictures, and the texts of the game.</summary>
static class Sample
{
    static Localizer.LanguageData? texts;

    public static Localizer.LanguageData Texts => texts ??= LocalizationLoader.LoadOffline();

    /// <param name="contentFolder">Null for the texts beside the program.</param>
    public static void LoadTexts(string language, string? contentFolder = null)
    {
        texts = LocalizationLoader.LoadOffline(contentFolder);
        new Localizer(texts, "en").ChangeLanguage(language);
    }

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
