/*
 * Checks the texts that Stringonicer makes of numbers, dates, percentages, prices and durations,
 * mostly by tables of input and expected output. The language isn't passed to Stringonicer: a test
 * creates a Localizer and changes its language, and later calls follow it. That state is shared,
 * so the class belongs to a test collection, whose tests xUnit doesn't run in parallel with each
 * other.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class StringonicerTests
{
    /// <summary>
    /// The value is rounded before it is compared with the limit, so 99,999.999 becomes "100k". The
    /// unit is chosen before the shortened number is rounded, so 999,999 gives "1,000k" and not
    /// "1M". A negative value that rounds to zero loses its sign.
    /// </summary>
    [Theory]
    [InlineData(99_999, "99,999")]
    [InlineData(99_999.999, "100k")]
    [InlineData(999_999, "1,000k")]
    [InlineData(1_000_000, "1M")]
    [InlineData(-150_000, "-150k")]
    [InlineData(-0.4, "0")]
    [InlineData((double)long.MaxValue, "9E")]
    [InlineData(1234.5, "1,235")]
    [InlineData(1234.5, "1,234.5", true)]
    [InlineData(12, "12.0", true)]
    [InlineData(150_000, "150k", true)]
    [InlineData(998, "998", false, 999)]
    [InlineData(999, "999", false, 999)]
    [InlineData(1500, "2k", false, 999)]
    public void Numbers_get_group_separators_and_large_ones_are_abbreviated(
        double value, string expected, bool showFloatingDigits = false, double limit = 100_000) =>
        Assert.Equal(expected, Stringonicer.MakeFancyNumberString(value, showFloatingDigits, limit));

    /// <summary>
    /// Here rounding does carry into the next unit: 999,499 stays "999k" but 999,500 becomes "1M".
    /// Zeros after the decimal point are dropped, as in "75M".
    /// </summary>
    [Theory]
    [InlineData(99_999, "99,999")]
    [InlineData(123_456, "123k")]
    [InlineData(999_499, "999k")]
    [InlineData(999_500, "1M")]
    [InlineData(1_236_000, "1.24M")]
    [InlineData(75_000_376, "75M")]
    [InlineData(-99_960_000, "-100M")]
    public void Abbreviated_amounts_for_comparison_keep_three_significant_digits(double value, string expected)
    {
        Assert.Equal(expected, Stringonicer.MakePreciseNumberString(value));
        // WritePreciseNumber returns how many letters it wrote, and the rest of the buffer is cut
        // off. Both ways must give the same text.
        Span<char> letters = stackalloc char[24];
        Assert.Equal(expected, letters[..Stringonicer.WritePreciseNumber(value, letters)].ToString());
    }

    /// <summary>
    /// The spaces in French, Polish and Czech numbers are no-break spaces, narrow ones in French.
    /// They are written as escapes because they look like ordinary spaces.
    /// </summary>
    [Theory]
    [InlineData("en", "12,345.6", "24 Dec 2026 18:30")]
    [InlineData("de", "12.345,6", "24. Dez. 2026 18:30")]
    [InlineData("fr", "12\u202F345,6", "24 déc. 2026 18:30")]
    [InlineData("pl", "12\u00A0345,6", "24 gru 2026 18:30")]
    [InlineData("cz", "12\u00A0345,6", "24. pro 2026 18:30")]
    [InlineData("tr", "12.345,6", "24 Ara 2026 18:30")]
    public void Numbers_and_dates_follow_the_chosen_language(string language, string number, string date)
    {
        var pattern = language is "de" or "cz" ? "d. MMM yyyy" : "d MMM yyyy";
        // The Localizer gets just the two patterns, so separators and month names must come from
        // the culture of the language and not from the texts.
        new Localizer(new(new() { [language] = new() { [LC.DATE_FORMAT] = pattern, [LC.TIME_FORMAT] = "HH:mm" } }), "EN")
            .ChangeLanguage(language);

        Assert.Equal(number, Stringonicer.MakeFancyNumberString(12_345.6, showFloatingDigits: true));
        Assert.Equal(date, Stringonicer.MakeFancyDateTimeString(new DateTime(2026, 12, 24, 18, 30, 0)));
    }

    /// <summary>
    /// Turkish puts the percent sign before the number but after the plus or minus. The format "0"
    /// rounds 6.2 to 6.
    /// </summary>
    [Theory]
    [InlineData("en", "12.5%", "+6%", "-30%")]
    [InlineData("fr", "12,5\u00A0%", "+6\u00A0%", "-30\u00A0%")]
    [InlineData("tr", "%12,5", "+%6", "-%30")]
    public void Percentages_follow_the_chosen_language(string language, string plain, string bonus, string discount)
    {
        new Localizer(TextsFixture.ReadShippedTexts(), "EN").ChangeLanguage(language);

        Assert.Equal(
            (plain, bonus, discount),
            (Stringonicer.MakePercentString(12.5f), Stringonicer.MakePercentString(6.2f, showPlus: true, "0"), Stringonicer.MakePercentString(-30)));
    }

    [Fact]
    public void A_price_lists_its_currencies_or_shows_a_text_if_there_are_none_or_too_many()
    {
        var price = new CurrencyData { Gold = 150_000, Diamonds = 5 };

        // The second argument is the greatest number of currencies to list. Two fit here; the
        // default used below is lower, so the same price gives "Too many".
        Assert.Equal("150k <sprite name=\"gold\">\n5 <sprite name=\"diamond\">\n", Stringonicer.MakeFancyCurrencyString(price, 2));
        Assert.Equal("150k <sprite name=\"gold\"> 5 <sprite name=\"diamond\">", Stringonicer.MakeFancyCurrencySingleLineString(price, 2));
        Assert.Equal("Too many", Stringonicer.MakeFancyCurrencyString(price));
        // Ten of Currency.Spin give the text for no price, so an amount above zero isn't enough
        // for a currency to be listed.
        Assert.Equal("Nada", Stringonicer.MakeFancyCurrencyString(Currency.Spin, 10));
    }

    [Fact]
    public void The_reward_of_a_stage_shows_its_shards_with_and_without_currencies()
    {
        var shards = new ShardPackConfig(Rarity.Common, AvatarFaction.Beasts, AvatarType.Tank, 5);

        // An empty price adds no text of its own here, just the line of the shards.
        Assert.Equal("5 <sprite name=\"shard\">\n", Stringonicer.MakeFancyStageRewardString(new CurrencyData(), shards));
        Assert.Equal(
            "7 <sprite name=\"gold\">\n5 <sprite name=\"shard\">\n",
            Stringonicer.MakeFancyStageRewardString(new CurrencyData(Currency.Gold, 7), shards));
    }

    /// <summary>
    /// 90,061 seconds are 1 day, 1 hour, 1 minute and 1 second. Words and short units round their
    /// last part up, to "2 days" and "1d 2h", while the clock cuts it off. Exactly 86,400 seconds
    /// stay "24 hours" in words but are already a day on the clock. The clock rounds up only a tiny
    /// remainder: 59.9996 gives "1:00", 59.9 gives "59". Negative durations count as zero.
    /// </summary>
    [Theory]
    [InlineData(90_061, "2 days", "1:1", "1:1:01:01", "1d 2h", "2d")]
    [InlineData(86_400, "24 hours", "1:0", "1:0:00:00", "24h 0m", "24h")]
    [InlineData(3725, "2 hours", "1:02", "1:02:05", "1h 3m", "2h")]
    [InlineData(3600, "60 minutes", "1:00", "1:00:00", "60m 0s", "60m")]
    [InlineData(125, "3 minutes", "2:05", "2:05", "2m 5s", "3m")]
    [InlineData(59.9996, "60 seconds", "1:00", "1:00", "60s", "60s")]
    [InlineData(59.9, "60 seconds", "59", "59", "60s", "60s")]
    [InlineData(0.4, "1 seconds", "0", "0", "1s", "1s")]
    [InlineData(0, "0 seconds", "0", "0", "0s", "0s")]
    [InlineData(-5000, "0 seconds", "0", "0", "0s", "0s")]
    public void Durations_are_formatted_as_words_as_a_clock_or_with_short_units(
        double seconds, string words, string clock, string longClock, string units, string unit)
    {
        Assert.Equal(words, Stringonicer.FormatTime(seconds));
        Assert.Equal(clock, Stringonicer.FormatTimerColon(seconds));
        Assert.Equal(longClock, Stringonicer.FormatTimerColon(seconds, isGreedy: false));
        Assert.Equal(units, Stringonicer.FormatTimerUnit(seconds));
        Assert.Equal(unit, Stringonicer.FormatTimeShort(TimeSpan.FromSeconds(seconds)));
    }
}
