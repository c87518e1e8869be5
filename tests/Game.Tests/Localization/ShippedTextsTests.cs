/*
 * Checks the JSON text tables under content/texts against each other, against the keys in LC and
 * the configuration, and against the merged texts that TextsFixture reads. The static fields load
 * the tables once, before the first test, and the tests only read them. Language codes come from
 * the file names, so the theories cover a new language file without a change here. Tests that
 * compare a translation with English reduce both texts to a short string of placeholders or tags
 * and compare those strings.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Brindlefog.Tests;

public partial class ShippedTextsTests
{
    /// <summary>
    /// Must stay above the fields below: static initialisers run in textual order, and ReadTexts
    /// already needs this path.
    /// </summary>
    static readonly string content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// The file name is the language code, so "de.json" is stored under "de".
    /// </summary>
    static readonly Dictionary<string, Dictionary<string, string>> textsByLanguage =
        Directory.EnumerateFiles(Path.Combine(content, "texts"), "*.json")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .ToDictionary(code => code, ReadTexts);

    /// <summary>
    /// Without an en.json this lookup throws in the static initialiser, and then every test of the
    /// class fails, not just one.
    /// </summary>
    static readonly Dictionary<string, string> english = textsByLanguage["en"];

    /// <summary>
    /// Collects the values of the fields, not their names. The cast requires each public static
    /// field of LC to hold a string.
    /// </summary>
    static readonly HashSet<string> keys =
        [.. typeof(LC).GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => (string)field.GetValue(null)!)];

    public static TheoryData<string> Translations => [.. textsByLanguage.Keys.Where(code => code != "en")];

    /// <summary>A text that only a translation lacks is shown in English.</summary>
    [Fact]
    public void Every_text_that_is_used_or_translated_exists_in_English() =>
        Assert.Empty(
            from key in keys.Union(textsByLanguage.Values.SelectMany(texts => texts.Keys))
            where !english.ContainsKey(key)
            select $"{key} is missing in {string.Join(", ", textsByLanguage.Keys.Where(code => !textsByLanguage[code].ContainsKey(key)))}");

    [Fact]
    public void Every_English_text_is_used_by_the_code_or_the_configuration()
    {
        // "Damage" and "Deals Damage" describe the normal attack. The configuration names all other keys.
        HashSet<string> usedKeys = [.. keys, "Damage", "Deals Damage", .. ReadConfigurationStrings()];

        // Configuration strings count wherever they stand, as property names too, so a key passes
        // if any quoted string there equals it.
        Assert.DoesNotContain(english.Keys, key => !usedKeys.Contains(key));
    }

    [Fact]
    public void No_English_text_is_empty_a_draft_or_an_invalid_format_string()
    {
        // The publisher fills in the links.
        Assert.All(english.Where(text => !text.Key.EndsWith("_link", StringComparison.Ordinal)), text =>
        {
            Assert.NotEqual("", text.Value.Trim());
            // Compares whole strings: it rejects a text that is merely a key, not one that
            // mentions a key.
            Assert.DoesNotContain(text.Value, keys);
            Assert.DoesNotMatch(Draft(), text.Value);
            // The call itself is the main check. string.Format throws on an unpaired brace and,
            // with three arguments, on any index above 2.
            Assert.NotEqual("", string.Format(text.Value, "a", "b", "c"));
        });
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void A_translation_has_the_same_placeholders_as_the_English_text(string language)
    {
        Assert.All(GetTranslations(language), text => Assert.Equal(FormatPlaceholders(text.English), FormatPlaceholders(text.Translation)));
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void A_translation_has_the_same_markup_tags_as_the_English_text(string language) =>
        Assert.All(GetTranslations(language), text => Assert.Equal(FormatTags(text.English), FormatTags(text.Translation)));

    /// <summary>
    /// Rarities and prefixes list their forms: "gepanzert,gepanzerter,gepanzertes,gepanzerte". A noun names the index of the one that it needs:
    /// "Amulett,2".
    /// </summary>
    [Theory]
    [MemberData(nameof(Translations))]
    public void Rarities_and_prefixes_of_artefacts_have_every_grammatical_form_that_the_nouns_need(string language)
    {
        // Reads the merged texts, so a noun or prefix without a translation takes part with the
        // text that the game shows for it.
        var texts = TextsFixture.ReadShippedTexts()[language]!;
        // A noun without a comma needs form 0, and "Amulett,2" needs form 2. Max throws if there
        // are no nouns at all, so the test can't pass on an empty list.
        var highestForm = FindTexts("artefacts_basetype_").Select(noun => noun.Split(','))
            .Max(noun => noun.Length == 1 ? 0 : int.Parse(noun[1], CultureInfo.InvariantCulture));
        // The highest index has to exist in each word. Four forms allow indexes 0 to 3, and a word
        // without a comma allows only 0.
        Assert.All(FindTexts("rarity_").Concat(FindTexts("artefacts_prefix_")), word => Assert.InRange(highestForm, 0, word.Split(',').Length - 1));

        IEnumerable<string> FindTexts(string keyStart) =>
            english.Keys.Where(key => key.StartsWith(keyStart, StringComparison.Ordinal)).Select(key => texts[key]!);
    }

    [Theory]
    [InlineData("en")]
    [MemberData(nameof(Translations))]
    public void Texts_of_popup_buttons_have_at_most_14_characters(string language) =>
        Assert.All(
            textsByLanguage[language].Where(text => text.Key.StartsWith("popup_button_", StringComparison.Ordinal)),
            text => Assert.InRange(text.Value.Length, 1, 14));

    [Theory]
    [MemberData(nameof(Translations))]
    public void The_shipped_texts_use_English_where_a_translation_is_missing(string language)
    {
        var shipped = TextsFixture.ReadShippedTexts();

        // The expected text is the translation if the language has one, otherwise the English
        // text.
        Assert.All(english, text => Assert.Equal(textsByLanguage[language].GetValueOrDefault(text.Key, text.Value), shipped[language, text.Key]));
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void Punctuation_cannot_be_separated_from_its_word_by_a_line_break(string language) =>
        Assert.All(textsByLanguage[language], text => Assert.DoesNotMatch(DetachedPunctuation(), text.Value));

    /// <summary>Titles are drawn at random, so all are checked.</summary>
    [Theory]
    [InlineData("en")]
    [MemberData(nameof(Translations))]
    public void Every_mission_title_fits_on_its_note_in_a_readable_size(string language)
    {
        // Measures at the smallest permitted size, so a title that passes never has to shrink
        // below it.
        var style = FontSelector.GetStyleSetting(FontStyle.Title3) with { Size = Metrics.MinTextSize };
        Assert.All(
            textsByLanguage[language].Where(text => MissionTitle().IsMatch(text.Key)),
            text => Assert.InRange(TextLayout.Get(text.Value, style).Size.X, 1, TavernDetailsUI.NarrowTitleWidth));
    }

    /// <summary>
    /// Skips keys that the translation lacks, since there is nothing to compare.
    /// </summary>
    static IEnumerable<(string English, string Translation)> GetTranslations(string language) =>
        from text in english
        where textsByLanguage[language].ContainsKey(text.Key)
        select (text.Value, textsByLanguage[language][text.Key]);

    static Dictionary<string, string> ReadTexts(string language) =>
        System.Text.Json.JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(Path.Combine(content, "texts", language + ".json")))!;

    static IEnumerable<string> ReadConfigurationStrings() =>
        Directory.EnumerateFiles(Path.Combine(content, "config"), "*.json", SearchOption.AllDirectories)
            .SelectMany(file => QuotedText().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value);

    /// <summary>
    /// Repeats and order don't matter, and neither does a format after the index: "{1} of {0:N0},
    /// {1}" becomes "0 1".
    /// </summary>
    static string FormatPlaceholders(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => match.Groups[1].Value).Distinct().Order());

    /// <summary>
    /// Keeps duplicates, so each tag must occur equally often, with the same attributes, but may
    /// stand elsewhere in the sentence.
    /// </summary>
    static string FormatTags(string text) => string.Join(' ', Tag().Matches(text).Select(match => match.Value).Order());

    [GeneratedRegex("<[^>]+>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\{(\d+)")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"^mission_\d+_title$")]
    private static partial Regex MissionTitle();

    /// <summary>
    /// Only an ordinary space matches: "5 %" fails, while the same text with a no-break space
    /// passes.
    /// </summary>
    [GeneratedRegex(@" [!?:;»]|« |[\d}] %")]
    private static partial Regex DetachedPunctuation();

    /// <summary>
    /// Case matters, and the last two alternatives count only at the start of a text.
    /// </summary>
    [GeneratedRegex("TODO|TBD|Lorem|^Description of|^Title of")]
    private static partial Regex Draft();

    [GeneratedRegex("\"([^\"]+)\"")]
    private static partial Regex QuotedText();
}
