namespace Brindlefog.Tests;

/// <summary>The game's texts, each with the mark of its language in front: nobody sees it, and it tells what was left behind.</summary>
sealed class MarkedTexts : IDisposable
{
    /// <summary>Characters that take no room. A line may end before them, as before any word.</summary>
    const char FirstMark = '\uFE00', MayBreak = '\u200B';

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("texts-");

    public MarkedTexts()
    {
        var shipped = TextsFixture.Shipped();
        File.WriteAllText(Path.Combine(Folder, LocalizationLoader.TranslationFile), System.Text.Json.JsonSerializer.Serialize(new
        {
            content = Languages.ToDictionary(language => language, language => shipped[language]!.ToDictionary(text => text.Key, text => $"{MayBreak}{MarkOf(language)}{text.Value}")),
        }));
    }

    public static string[] Languages { get; } = ["en", "cz", "de", "es", "fr", "pl", "tr"];

    public string Folder => folder.FullName;

    public static char MarkOf(string language) => (char)(FirstMark + Array.IndexOf(Languages, language));

    /// <summary>Texts of other languages, also those that are hidden just now.</summary>
    public static IEnumerable<string> FindOthers(Engine.Node root, string language) =>
        from label in root.FindBelow<Label>()
        from other in Languages
        where other != language && label.Text.Contains(MarkOf(other))
        select $"\"{label.Text}\" is still {other}";

    public void Dispose() => folder.Delete(recursive: true);
}
