using System.Text.Json.Nodes;
using Brindlefog.Shell;

namespace Brindlefog.Balance;

/// <summary>The configuration as the game gets it: the files of content/config, a section each.</summary>
public static class Shipped
{
    public static ConfigData Configuration { get; } = JsonSerializer.Default.Deserialize<ConfigData>(Read().ToJsonString())!;

    static JsonObject Read() => new(
        Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content", "config"), "*.json").Select(
            file => KeyValuePair.Create(Path.GetFileNameWithoutExtension(file), JsonNode.Parse(File.ReadAllText(file)))));
}
