using System.Globalization;

namespace Brindlefog;

static class Route
{
    /// <summary>
    /// Makes a path of an interpolated text. A text placed into it stays one piece of the path, whatever
    /// characters another player's name or a server's identifier holds.
    /// </summary>
    public static string Of(FormattableString route) =>
        string.Format(CultureInfo.InvariantCulture, route.Format, [.. route.GetArguments().Select(Piece)]);

    static object? Piece(object? value) => value switch
    {
        DateTime time => time.ToISO8601String(),
        string text => Uri.EscapeDataString(text),
        _ => value,
    };
}
