using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>One version of a document that is joined from files. Its patch number only ever increases.</summary>
sealed class Edition(int patch, DateTimeOffset changed, byte[] text)
{
    public int Patch => patch;

    public DateTimeOffset ChangedAt => changed;

    public byte[] Text => text;

    public JsonElement Root { get; } = JsonElement.Parse(text);

    /// <summary>The response that games get. Null until the first request.</summary>
    public JsonResponse? Response { get; set; }
}
