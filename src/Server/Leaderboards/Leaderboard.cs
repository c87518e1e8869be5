using System.Globalization;

namespace Brindlefog.Server;

/// <summary>A list of scores, named by the start of its period. Games compare the name as text, so its format must not change.</summary>
sealed record Leaderboard(LeaderboardKind Kind, string Name, DateTimeOffset Start)
{
    const string Format = "yyyy-MM-dd'T'HH:mm:ss.fff'Z'";

    public static string NameOf(DateTimeOffset start) => start.UtcDateTime.ToString(Format, CultureInfo.InvariantCulture);

    public static Leaderboard Parse(LeaderboardKind kind, string name) =>
        DateTimeOffset.TryParseExact(name, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var start)
            ? new Leaderboard(kind, name, start)
            : throw ApiException.BadRequest("The name of a leaderboard has to be its start time.");
}
