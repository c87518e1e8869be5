using System.Text.Json.Nodes;

namespace Brindlefog.Balance;

/// <summary>The configuration as the game gets it: the files of content/config, a section each.</summary>
public static class Shipped
{
    public static ConfigData Configuration { get; } = JsonSerializer.Default.Deserialize<ConfigData>(Read().ToJsonString())!;

    /// <summary>The folder with the sources, for what is written back into the content.</summary>
    public static string FindSources()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(Path.Combine(folder.FullName, "Brindlefog.slnx")))
            folder = folder.Parent;
        return folder?.FullName ?? throw new InvalidOperationException("The tool doesn't lie below the sources.");
    }

    public static JsonObject Read() => new(
        Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content", "config"), "*.json").Select(
            file => KeyValuePair.Create(Path.GetFileNameWithoutExtension(file), JsonNode.Parse(File.ReadAllText(file)))));
}
