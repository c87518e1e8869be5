using System.Globalization;

namespace Brindlefog;

static class Route
{
    /// <summary>Builds a path from an interpolated string. Inserted texts are escaped, so that no name can change the path.</summary>
    public static string Of(FormattableString route) =>
        string.Format(CultureInfo.InvariantCulture, route.Format, [.. route.GetArguments().Select(FormatArgument)]);

    static object? FormatArgument(object? value) => value switch
    {
        DateTime time => time.ToISO8601String(),
        string text => Uri.EscapeDataString(text),
        _ => value,
    };
}
