namespace Gallery;

/// <summary>What the gallery needs to show things by themselves: its own pictures, and the game's texts.</summary>
static class Sample
{
    public static void Speak(string language) => new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage(language);

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
