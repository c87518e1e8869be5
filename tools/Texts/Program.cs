using System.Text.Encodings.Web;
using System.Text.Json;

// Joins the texts of all languages, one file each, to a single document for the game. Missing texts are filled in from English.

if (args is not [var folder, var document])
{
    Console.Error.WriteLine("""
        Texts FOLDER DOCUMENT   joins the texts of all languages in the folder to one document

        The build runs this tool.
        """);
    return 1;
}

var strict = new JsonSerializerOptions { AllowDuplicateProperties = false };
var readable = new JsonSerializerOptions { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
var file = Path.Combine(folder, "en.json");
try
{
    var english = Read(file);
    var content = new SortedDictionary<string, Dictionary<string, string>>(StringComparer.Ordinal);
    foreach (var language in Directory.EnumerateFiles(folder, "*.json"))
    {
        var texts = new Dictionary<string, string>(english);
        var translated = Read(file = language);
        foreach (var (key, text) in translated)
            texts[key] = text;
        // The build shows this as a warning.
        if (english.Keys.Except(translated.Keys).ToList() is { Count: > 0 } missing)
            Console.WriteLine($"{language}(1,1): warning TEXT: still to be translated: {string.Join(", ", missing)}");
        content.Add(Path.GetFileNameWithoutExtension(language), texts);
    }

    File.WriteAllText(document, JsonSerializer.Serialize(new { content }, readable));
    return 0;
}
catch (JsonException exception)
{
    // The build shows a line in this format as an error at this position.
    Console.Error.WriteLine($"{file}({exception.LineNumber + 1},{exception.BytePositionInLine + 1}): error TEXT: {exception.Message}");
    return 1;
}

Dictionary<string, string> Read(string path) =>
    JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path), strict)!;
