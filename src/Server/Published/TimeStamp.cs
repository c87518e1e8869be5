using System.Globalization;

namespace Brindlefog.Server;

static class TimeStamp
{
    public static object Of(Edition edition) => new
    {
        date = edition.Changed.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture),
        timezone = "UTC",
        timezone_type = "3",
    };
}
