namespace Gallery;

/// <summary>What the gallery needs to show things by themselves: its own pictures, and the game's texts.</summary>
static class Sample
{
    static Localizer.LanguageData? texts;

    public static Localizer.LanguageData Texts => texts ??= LocalizationLoader.LoadOffline();

    /// <param name="contentFolder">Where the texts are, if not beside the program.</param>
    public static void Speak(string language, string? contentFolder = null)
    {
        texts = LocalizationLoader.LoadOffline(contentFolder);
        new Localizer(texts, "en").ChangeLanguage(language);
    }

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
