/*
 * Checks how a name of four parts separated by semicolons becomes German text. The constructor
 * makes German the current language before each case, and TryLocalizeArtefact picks it up without
 * being given a localizer.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class ArtefactNameTests
{
    public ArtefactNameTests() => new Localizer(new(new()
    {
        ["de"] = new()
        {
            ["epic"] = "epischer,epische",
            ["red"] = "roter,rote",
            ["hat"] = "Hut,0",
            ["crown"] = "Krone,1",
            ["shoes"] = "Schuhe,2",
            ["ring"] = "Ring",
            ["old"] = "von früher",
        },
    }), "de").ChangeLanguage("de");

    /// <summary>
    /// The number after a noun selects the adjective form: Krone,1 takes the second one, rote.
    /// Schuhe asks for a third form that doesn't exist, which leads to the fallback name, as does a
    /// name with only three parts.
    /// </summary>
    [Theory]
    [InlineData("epic;red;hat;old", "epischer roter Hut von früher")]
    [InlineData("epic;red;crown;old", "epische rote Krone von früher")]
    [InlineData("old;old;ring;old", "von früher von früher Ring von früher")]
    [InlineData("epic;red;shoes;old", Artefact.FallBackArtefactName)]
    [InlineData("epic;red;hat", Artefact.FallBackArtefactName)]
    public void Adjectives_in_artefact_names_agree_with_the_gender_of_the_noun(string name, string expected)
    {
        var artefact = new Artefact(new ArtefactData(name, 0, Rarity.Epic, 0, 0, 0, 0, 1), new ArtefactProgressionConfig());
        Assert.Equal(expected, Artefact.TryLocalizeArtefact(artefact));
    }
}
