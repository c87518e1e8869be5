/*
 * Checks the mapping between cultures, system languages and language codes in both directions, and
 * that the font settings have no gaps.
 */
using System.Globalization;

namespace Brindlefog.Tests;

public class LanguageTests
{
    [Theory]
    [InlineData("de-AT", SystemLanguage.German, "DE")]
    [InlineData("cs-CZ", SystemLanguage.Czech, "CS")]
    [InlineData("nb-NO", SystemLanguage.Norwegian, "NO")]
    [InlineData("he-IL", SystemLanguage.Hebrew, "IW")]
    [InlineData("zh-CN", SystemLanguage.ChineseSimplified, "ZH")]
    [InlineData("zh-TW", SystemLanguage.ChineseTraditional, "ZH")]
    [InlineData("hi-IN", SystemLanguage.Unknown, "EN")]
    public void The_system_language_is_detected_and_mapped_to_its_code(string culture, SystemLanguage language, string code)
    {
        Assert.Equal(language, LanguageHelper.GetSystemLanguage(CultureInfo.GetCultureInfo(culture)));
        // Several languages can share a code: both kinds of Chinese give ZH. An unknown language
        // gives EN.
        Assert.Equal(code, LanguageHelper.GetLanguageCode(language));
    }

    /// <summary>
    /// The way back is ambiguous, so ZH leads to plain Chinese and not to one of its two variants.
    /// Czech is found by "cz" as well as by "cs".
    /// </summary>
    [Theory]
    [InlineData("de", SystemLanguage.German)]
    [InlineData("cz", SystemLanguage.Czech)]
    [InlineData("cs", SystemLanguage.Czech)]
    [InlineData("ZH", SystemLanguage.Chinese)]
    public void A_language_code_is_mapped_to_the_first_language_that_uses_it(string code, SystemLanguage language) =>
        Assert.Equal(language, LanguageHelper.GetSystemLanguageByCode(code));

    /// <summary>
    /// Tries every pair of style and language, so a new value in either enum is covered without a
    /// change here.
    /// </summary>
    [Fact]
    public void Every_font_style_has_a_size_in_every_language() =>
        Assert.All(
            Enum.GetValues<FontStyle>(),
            style => Assert.All(
                Enum.GetValues<SystemLanguage>(),
                language => Assert.True(FontSelector.GetStyleSetting(style, FontSelector.GetPallet(language)).Size > 0)));
}
