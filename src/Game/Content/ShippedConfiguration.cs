using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog;

/// <summary>Combines the files of content/config into one configuration, as the server delivers it. For tools and tests.</summary>
public static class ShippedConfiguration
{
    static readonly Lazy<ConfigData> shared = new(() => Load(_ => { }));

    /// <summary>Shared, so it must not be changed.</summary>
    public static ConfigData Shared => shared.Value;

    /// <param name="change">Called before the JSON is deserialized, so that tests can change any value.</param>
    public static ConfigData Load(Action<JsonObject> change)
    {
        var document = Read();
        change(document);
        return From(document);
    }

    public static ConfigData From(JsonObject document) => Framework.JsonSerializer.Default.Deserialize<ConfigData>(document.ToJsonString())!;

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
