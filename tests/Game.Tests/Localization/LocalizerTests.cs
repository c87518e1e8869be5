/*
 * Checks how the localizer chooses a language, looks up and formats texts, and reports what is
 * missing. Most tests build one with CreateLocalizer and then call the static methods, which use
 * the instance created last. Because this instance is shared, the test collection keeps these
 * tests from running beside others that replace it.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class LocalizerTests
{
    [Fact]
    public void Missing_texts_are_shown_as_a_marker_and_logged()
    {
        using var log = new LogRecorder();
        var localizer = CreateLocalizer("en");

        // Keys are case-sensitive: the data contains only "hello". The marker names the language
        // and the key, so a gap can be recognized on the screen.
        Assert.Equal("?en/HELLO?", Localizer.L("HELLO"));
        Assert.Equal("?en/HELLO?", Localizer.LocalizeFormatted("HELLO", 1));
        Assert.Equal("?xx/hello?", localizer.Localize("xx", "hello"));
        // With too few values for its placeholders, the text is returned unformatted and an error
        // is logged, instead of an exception being thrown.
        Assert.Equal("{0} of {1}", Localizer.LocalizeFormatted("ratio", 5));
        Assert.Equal(
            [
                "Key Not Found: HELLO",
                "Key Not Found: HELLO",
                "Language Not Found: xx",
                "Misformatted localization key 'ratio' for 1 parameters.",
            ],
            GetErrors(log));
    }

    [Fact]
    public void White_space_around_a_key_does_not_matter_and_an_empty_key_is_an_empty_text()
    {
        using var log = new LogRecorder();
        CreateLocalizer("en");

        Assert.Equal("Hello", Localizer.L(" hello "));
        // White space alone is trimmed to an empty key, which counts as intended and isn't logged.
        Assert.Equal("", Localizer.L("  "));
        Assert.Empty(GetErrors(log));
    }

    /// <summary>
    /// The system language matters only if there is no code: "tlh" leads to English even on a
    /// German computer. Codes are case-sensitive, so "DE" isn't found either, but "cs" is
    /// translated to the "cz" of the data.
    /// </summary>
    [Theory]
    [InlineData("de", SystemLanguage.English, "de")]
    [InlineData("DE", SystemLanguage.English, "en")]
    [InlineData("tlh", SystemLanguage.German, "en")]
    [InlineData(null, SystemLanguage.German, "de")]
    [InlineData(null, SystemLanguage.Czech, "cz")]
    [InlineData("cs", SystemLanguage.English, "cz")]
    [InlineData(null, SystemLanguage.Thai, "en")]
    public void The_language_is_chosen_by_code_or_by_the_system_and_falls_back_to_English(
        string? code, SystemLanguage computer, string expected)
    {
        var localizer = new Localizer(CreateData(), "EN", computer);
        var loadedLanguage = "";
        // Subscribed before the change, because the event is raised during ChangeLanguage.
        localizer.OnLanguageLoaded += (_, language) => loadedLanguage = language;

        localizer.ChangeLanguage(code);

        Assert.Equal(expected, localizer.CurrentLanguageCode);
        Assert.Equal(expected, loadedLanguage);
        if (code is null)
            Assert.Equal(expected, localizer.GetSupportedDefaultLanguage());
    }

    [Fact]
    public void Numbers_within_texts_follow_the_chosen_language()
    {
        CreateLocalizer("de");
        Assert.Equal("1,5 von 2", Localizer.LocalizeFormatted("ratio", 1.5, 2));

        // The same call has to give another decimal separator after the change, so the number
        // format can't be fixed when the localizer is created.
        Localizer.Instance!.ChangeLanguage("en");
        Assert.Equal("1.5 of 2", Localizer.LocalizeFormatted("ratio", 1.5, 2));
    }

    [Fact]
    public void Cleanup_trims_language_codes_and_keys_and_throws_if_two_keys_become_equal()
    {
        var data = new Localizer.LanguageData(new() { [" en"] = new() { ["hello "] = " Hello " } });
        // Only codes and keys are trimmed. The spaces around the text itself are kept.
        Assert.Equal(" Hello ", data.Cleanup()["en", "hello"]);

        // Both keys become "hello" after trimming. Throwing avoids dropping one of the two texts
        // unnoticed.
        var twice = new Localizer.LanguageData(new() { ["en"] = new() { ["hello "] = "", ["hello"] = "" } });
        Assert.Throws<ArgumentException>(twice.Cleanup);
    }

    static Localizer CreateLocalizer(string language)
    {
        var localizer = new Localizer(CreateData(), "EN");
        localizer.ChangeLanguage(language);
        return localizer;
    }

    static Localizer.LanguageData CreateData() => new(new()
    {
        ["en"] = new() { ["hello"] = "Hello", ["ratio"] = "{0} of {1}" },
        ["de"] = new() { ["hello"] = "Hallo", ["ratio"] = "{0} von {1}" },
        ["cz"] = new() { ["hello"] = "Ahoj", ["ratio"] = "{0} z {1}" },
    });

    static IEnumerable<string> GetErrors(LogRecorder log) => log.Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);
}
