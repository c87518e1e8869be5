using System.Globalization;

namespace Brindlefog;

public static class DateTimeExtension
{
    /// <summary>Names the leaderboard that starts at this time, in the format of the server.</summary>
    public static string ToISO8601String(this DateTime time) =>
        time.ToString("yyyy-MM-dd'T'HH:mm:ss.fffK", CultureInfo.InvariantCulture);
}
