/*
 * Checks how labels with localization keys follow a change of language in their text and font. The
 * labels are never given the localizer: they find the current one through shared static state. The
 * test collection therefore keeps these tests from running in parallel with others that load
 * texts.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class DynamicFontTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Localizer localizer = new(
        new(new()
        {
            ["en"] = new() { ["ok"] = "OK", ["stage"] = "Stage {0}" },
            ["ja"] = new() { ["ok"] = "はい", ["stage"] = "ステージ{0}" },
        }),
        "en");

    /// <summary>
    /// Sets the language for every case, because the previous one may have ended in Japanese.
    /// </summary>
    public DynamicFontTests() => localizer.ChangeLanguage("en");

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_language_change_updates_visible_texts_and_hidden_ones_when_they_are_shown_again()
    {
        var shown = stage.Show(new DynamicFont(FontStyle.Button, "ok"));
        var hidden = stage.Show(new DynamicFont(FontStyle.Button));
        hidden.SetLocalizationKey("stage", 5);
        hidden.Active = false;

        localizer.ChangeLanguage("ja");
        stage.Step();
        Assert.Equal("はい", shown.Text);
        Assert.Equal("ja", Fonts.Language);
        Assert.Equal(FontSelector.GetStyleSetting(FontStyle.Button), shown.Style);
        // A hidden label isn't updated by the step and still has its old text.
        Assert.Equal("Stage 5", hidden.Text);

        // Changes at once, because the label may be activated after its update in this frame.
        hidden.Active = true;
        Assert.Equal("ステージ5", hidden.Text);
    }

    [Fact]
    public void A_text_without_a_key_is_not_translated_but_gets_the_font_of_the_new_language()
    {
        var name = stage.Show(new DynamicFont(FontStyle.Title1, "ok") { FontSize = 20, Horizontal = HorizontalAlignment.Center });
        // Replaces the text that came from the key "ok", so the change of language has nothing to
        // translate.
        name.SetLocalizedText("Tonka");
        var previousStyle = name.Style;
        localizer.ChangeLanguage("ja");
        stage.Step();
        Assert.Equal("Tonka", name.Text);
        Assert.NotEqual(previousStyle.Weight, name.Style.Weight);
        // Size and alignment were set explicitly and must survive, while the weight comes from the
        // new language.
        Assert.Equal((20, HorizontalAlignment.Center), (name.Style.Size, name.Style.Horizontal));
    }
}
