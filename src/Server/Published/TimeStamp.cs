using System.Globalization;

namespace Brindlefog.Server;

static class TimeStamp
{
    /// <summary>The database has times as milliseconds since 1970.</summary>
    public static DateTime Read(long stored) => DateTimeOffset.FromUnixTimeMilliseconds(stored).UtcDateTime;

    /// <summary>The time of the last change, in the format that games read.</summary>
    public static object Of(Edition edition) => new
    {
        date = edition.ChangedAt.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture),
        timezone = "UTC",
        timezone_type = "3",
    };
}
