using System.Globalization;

namespace Brindlefog.Server;

static class TimeStamp
{
    /// <summary>The database has times as milliseconds since 1970.</summary>
    public static DateTime Read(long stored) => DateTimeOffset.FromUnixTimeMilliseconds(stored).UtcDateTime;

    public static object Of(Edition edition) => new
    {
        date = edition.ChangedAt.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture),
        timezone = "UTC",
        timezone_type = "3",
    };
}
