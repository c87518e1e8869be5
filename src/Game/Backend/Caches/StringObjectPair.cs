/*
 * Reads and writes a keyed JSON entry, which must contain "Obj".
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public class StringObjectPair<T>
{
    [JsonPropertyName("Obj")] public required T Obj { get; init; }

    [JsonPropertyName("Key")] public string Key { get; init; } = "";
}
