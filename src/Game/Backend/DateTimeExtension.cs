using System.Globalization;

namespace Brindlefog;

public static class DateTimeExtension
{
    /// <summary>The name of a leaderboard that starts at this time. The server answers with the same letters.</summary>
    public static string ToISO8601String(this DateTime time) =>
        time.ToString("yyyy-MM-dd'T'HH:mm:ss.fffK", CultureInfo.InvariantCulture);
}
