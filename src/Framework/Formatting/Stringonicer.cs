using System.Globalization;

namespace Brindlefog.Framework;

/// <summary>Formats numbers, prices, durations and dates for the current language.</summary>
public static partial class Stringonicer
{
    const string Units = "kMGTPE";
    const double LongNumber = 100_000;

    // The third section is for numbers that round to zero. Negative ones would be shown as "-0" otherwise.
    const string WholeNumber = "#,##0;-#,##0;0";
    const string FloatingNumber = "#,##0.0#;-#,##0.0#;0.0";

    /// <summary>12,345 or 150k. Decimals are only shown if the number isn't shortened.</summary>
    public static string MakeFancyNumberString(
        double value, bool showFloatingDigits = false, double maxValueBeforeShortening = LongNumber) =>
        IsLong(value, maxValueBeforeShortening)
            ? FormatNumberWithUnits(value)
            : FormatNumberWithoutUnits(value, showFloatingDigits);

    public static string FormatNumberWithoutUnits(double value, bool showFloatingDigits = false) =>
        value.ToString(showFloatingDigits ? FloatingNumber : WholeNumber, Localizer.Culture);

    /// <summary>The unit is chosen before rounding, so 999,999 becomes 1,000k.</summary>
    public static string FormatNumberWithUnits(double value)
    {
        var unit = Shorten(ref value, limit: 1000);
        var number = value.ToString(WholeNumber, Localizer.Culture);
        return unit < 0 ? number : number + Units[unit];
    }

    /// <summary>150k, 1.24M or 75.1M: for amounts that players compare, where "1M" twice would say nothing.</summary>
    /// <param name="pattern">The format of numbers that are not shortened.</param>
    public static string MakePreciseNumberString(double value, string pattern = WholeNumber)
    {
        if (!IsLong(value))
            return value.ToString(pattern, Localizer.Culture);
        Span<char> letters = stackalloc char[24];
        return new(letters[..WritePreciseNumber(value, letters)]);
    }

    /// <summary>Does the same as <see cref="MakePreciseNumberString"/> without allocating, for numbers that change in every frame.</summary>
    /// <returns>The number of characters.</returns>
    public static int WritePreciseNumber(double value, Span<char> letters)
    {
        if (!IsLong(value))
        {
            value.TryFormat(letters, out var digits, WholeNumber, Localizer.Culture);
            return digits;
        }
        // The limits are where rounding would add a digit.
        var unit = Shorten(ref value, limit: 999.5);
        value.TryFormat(letters, out var length, Math.Abs(value) switch { < 9.995 => "0.##", < 99.95 => "0.#", _ => "0" }, Localizer.Culture);
        letters[length] = Units[unit];
        return length + 1;
    }

    // In single precision, so that 99,999.999 counts as 100,000.
    static bool IsLong(double value, double limit = LongNumber) => Math.Abs((float)value) >= limit;

    /// <returns>The index of the unit in <see cref="Units"/>, or -1 for none.</returns>
    static int Shorten(ref double value, double limit)
    {
        var unit = -1;
        while (Math.Abs(value) >= limit && unit < Units.Length - 1)
        {
            value /= 1000;
            unit++;
        }
        return unit;
    }

    /// <summary>6%, 6 % or %6, depending on the language. The sign always comes first: +%6.</summary>
    public static string MakePercentString(float percent, bool showPlus = false, string pattern = "0.##")
    {
        var sign = percent < 0 ? "-" : showPlus ? "+" : "";
        return sign + Localizer.LocalizeFormatted(LC.PERCENT, Math.Abs(percent).ToString(pattern, Localizer.Culture));
    }

    public static string MakeFancyDateString(DateTime date) => Format(date.Date, LC.DATE_FORMAT, Localizer.Culture);

    // In another culture the colon of the pattern could become another sign.
    public static string MakeFancyTimeString(DateTime date) => Format(date, LC.TIME_FORMAT, CultureInfo.InvariantCulture);

    public static string MakeFancyDateTimeString(DateTime date) =>
        $"{MakeFancyDateString(date)} {MakeFancyTimeString(date)}";

    static string Format(DateTime date, string patternKey, CultureInfo culture)
    {
        var pattern = Localizer.L(patternKey);
        try
        {
            return date.ToString(pattern, culture);
        }
        catch (FormatException)
        {
            Log.Error($"'{pattern}' isn't a valid pattern for a date or time ({patternKey}).");
            return date.ToString(culture);
        }
    }
}
