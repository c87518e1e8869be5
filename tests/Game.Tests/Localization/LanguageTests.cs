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
    public void The_language_of_a_computer_has_a_code(string culture, SystemLanguage language, string code)
    {
        Assert.Equal(language, LanguageHelper.GetSystemLanguage(CultureInfo.GetCultureInfo(culture)));
        Assert.Equal(code, LanguageHelper.GetLanguageCode(language));
    }

    [Theory]
    [InlineData("de", SystemLanguage.German)]
    [InlineData("cz", SystemLanguage.Czech)]
    [InlineData("cs", SystemLanguage.Czech)]
    [InlineData("ZH", SystemLanguage.Chinese)]
    public void A_code_names_the_first_language_that_has_it(string code, SystemLanguage language) =>
        Assert.Equal(language, LanguageHelper.GetSystemLanguageByCode(code));

    [Fact]
    public void Every_style_has_a_look_in_every_language() =>
        Assert.All(
            Enum.GetValues<FontStyle>(),
            style => Assert.All(
                Enum.GetValues<SystemLanguage>(),
                language => Assert.True(FontSelector.GetStyleSetting(style, FontSelector.GetPallet(language)).Size > 0)));
}
