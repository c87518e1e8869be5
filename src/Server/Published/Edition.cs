using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>One state of a document that is joined from files. Its patch number only ever grows.</summary>
sealed class Edition(int patch, DateTimeOffset changed, byte[] text)
{
    public int Patch => patch;

    public DateTimeOffset Changed => changed;

    public byte[] Text => text;

    public JsonElement Root { get; } = JsonElement.Parse(text);

    /// <summary>What games get of it; whoever first needs it writes it.</summary>
    public Answer? Answer { get; set; }
}
