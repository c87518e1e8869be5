using System.Text.Json.Nodes;
using Brindlefog.Balance;

namespace Brindlefog.Tests;

/// <summary>The files of content/config as one configuration, the way the server hands it out.</summary>
static class ShippedConfiguration
{
    public static ConfigData Load() => Load(_ => { });

    /// <summary>With a change, to see what a mistake leads to.</summary>
    public static ConfigData Load(Action<JsonObject> change)
    {
        var document = Read();
        change(document);
        return JsonSerializer.Default.Deserialize<ConfigData>(document.ToJsonString())!;
    }

    public static JsonObject Read() => Shipped.Read();
}
