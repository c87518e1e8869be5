namespace Gallery;

/// <summary>What the gallery needs to show things by themselves: its own pictures, and the game's texts and configuration.</summary>
static class Sample
{
    public static void Speak(string language) => new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage(language);

    /// <summary>A section of the configuration that the game is delivered with.</summary>
    public static T Read<T>(string section) =>
        JsonSerializer.Default.DeserializeBytes<T>(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content", "config", section + ".json")));

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
