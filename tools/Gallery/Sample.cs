using Brindlefog.Localization;
using Brindlefog.Shell;
using Engine.Drawing;

namespace Gallery;

/// <summary>What the gallery needs to show things by themselves: its own pictures, and the game's texts.</summary>
static class Sample
{
    public static void Speak(string language)
    {
        var texts = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "i18n.txt"));
        new Localizer(JsonSerializer.Default.Deserialize<Localizer.LanguageData>(texts)!, "EN").ChangeLanguage(language);
    }

    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
