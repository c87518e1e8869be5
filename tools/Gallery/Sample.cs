namespace Gallery;

/// <summary>What the gallery needs to show things by themselves: its own pictures, and the game's texts.</summary>
static class Sample
{
    /// <summary>Where the texts are, if not beside the program.</summary>
    public static string? ContentFolder { get; private set; }

    public static void Speak(string language, string? contentFolder = null)
    {
        ContentFolder = contentFolder;
        new Localizer(LocalizationLoader.LoadOffline(contentFolder), "en").ChangeLanguage(language);
    }

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
