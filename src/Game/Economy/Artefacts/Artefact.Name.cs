namespace Brindlefog;

public sealed partial class Artefact
{
    public const string FallBackArtefactName = "Broken Artefact - Contact Support!";

    /// <summary>What the screens show, whatever the texts lack.</summary>
    public static string TryLocalizeArtefact(Artefact artefact) => LocalizeArtefact(artefact) ?? FallBackArtefactName;

    /// <summary>
    /// The name in the player's language: the words of the stored name one after the other. In languages whose adjectives
    /// follow the noun, the noun's text ends in ",n": the rarity and the prefix are lists of forms then, and form n is taken.
    /// Nothing, where a word or a form is missing.
    /// </summary>
    public static string? LocalizeArtefact(Artefact artefact)
    {
        var words = artefact.Name.Split(';').Select(Localizer.L).ToArray();
        if (words.Length < 4)
            return null;
        var noun = words[2].Split(',');
        if (noun.Length == 1)
            return string.Join(' ', words);
        var rarities = words[0].Split(',');
        var prefixes = words[1].Split(',');
        return int.TryParse(noun[1], out var form) && form >= 0 && form < rarities.Length && form < prefixes.Length
            ? string.Join(' ', rarities[form], prefixes[form], noun[0], words[3])
            : null;
    }
}
