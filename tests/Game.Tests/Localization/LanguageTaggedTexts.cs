namespace Brindlefog.Tests;

/// <summary>The game's texts, each with an invisible tag for its language, to find those that a change of language has missed.</summary>
sealed class LanguageTaggedTexts : IDisposable
{
    /// <summary>Characters without width. A line may break before them, as before any word.</summary>
    const char FirstTag = '\uFE00', LineBreakPoint = '\u200B';

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("texts-");

    public LanguageTaggedTexts()
    {
        var shipped = TextsFixture.ReadShippedTexts();
        File.WriteAllText(Path.Combine(Folder, LocalizationLoader.TranslationFile), System.Text.Json.JsonSerializer.Serialize(new
        {
            content = Languages.ToDictionary(
                language => language,
                language => shipped[language]!.ToDictionary(text => text.Key, text => $"{LineBreakPoint}{GetTag(language)}{text.Value}")),
        }));
    }

    public static string[] Languages { get; } = ["en", "cz", "de", "es", "fr", "pl", "tr"];

    public string Folder => folder.FullName;

    public static char GetTag(string language) => (char)(FirstTag + Array.IndexOf(Languages, language));

    /// <summary>Finds texts of other languages, in hidden labels too.</summary>
    public static IEnumerable<string> FindTextsInOtherLanguages(Engine.Node root, string language) =>
        from label in root.FindDescendants<Label>()
        from other in Languages
        where other != language && label.Text.Contains(GetTag(other))
        select $"\"{label.Text}\" is still {other}";

    public void Dispose() => folder.Delete(recursive: true);
}
