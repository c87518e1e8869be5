namespace Brindlefog;

public sealed partial class Artefact
{
    public const string FallBackArtefactName = "Broken Artefact - Contact Support!";

    /// <summary>Returns a fallback text if the artefact can't be named in the player's language.</summary>
    public static string TryLocalizeArtefact(Artefact artefact) => LocalizeArtefact(artefact) ?? FallBackArtefactName;

    /// <summary>
    /// Translates the parts of the stored name and joins them. In languages where adjectives agree with the noun, the noun's text
    /// ends in ",n", and the texts of rarity and prefix list their forms: form n (from 0) is used. Null if a part or a form is missing.
    /// </summary>
    public static string? LocalizeArtefact(Artefact artefact)
    {
        var words = artefact.Name.Split(';').Select(Localizer.L).ToArray();
        if (words is not [var rarity, var prefix, var item, var suffix, ..])
            return null;
        var noun = item.Split(',');
        if (noun.Length == 1)
            return string.Join(' ', words);
        var rarities = rarity.Split(',');
        var prefixes = prefix.Split(',');
        return int.TryParse(noun[1], out var form) && form >= 0 && form < rarities.Length && form < prefixes.Length
            ? string.Join(' ', rarities[form], prefixes[form], noun[0], suffix)
            : null;
    }
}
