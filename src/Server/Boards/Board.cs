using System.Globalization;

namespace Brindlefog.Server;

/// <summary>A list of scores, named by the start of its period. Games compare the name as text, so its format must not change.</summary>
sealed record Board(BoardKind Kind, string Name, DateTimeOffset Start)
{
    const string Format = "yyyy-MM-dd'T'HH:mm:ss.fff'Z'";

    public static string NameOf(DateTimeOffset start) => start.UtcDateTime.ToString(Format, CultureInfo.InvariantCulture);

    public static Board Named(BoardKind kind, string name) =>
        DateTimeOffset.TryParseExact(name, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var start)
            ? new Board(kind, name, start)
            : throw Refusal.BadRequest("A board is named by the time it starts.");
}
