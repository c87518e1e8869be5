using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog;

/// <summary>The files of content/config as one configuration, the way the server hands it out: for tools and tests.</summary>
public static class ShippedConfiguration
{
    static readonly Lazy<ConfigData> whole = new(() => Load(_ => { }));

    /// <summary>One for all who only read it.</summary>
    public static ConfigData Whole => whole.Value;

    /// <summary>With a change, to see what a mistake leads to.</summary>
    public static ConfigData Load(Action<JsonObject> change)
    {
        var document = Read();
        change(document);
        return From(document);
    }

    public static ConfigData From(JsonObject document) => JsonSerializer.Default.Deserialize<ConfigData>(document.ToJsonString())!;

    public static JsonObject Read() => new(
        Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content", "config"), "*.json").Select(
            file => KeyValuePair.Create(Path.GetFileNameWithoutExtension(file), Read(file))));

    static JsonNode? Read(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(file));
        }
        catch (JsonException exception)
        {
            throw new JsonException($"{Path.GetFileName(file)}: {exception.Message}");
        }
    }
}
