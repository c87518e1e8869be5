namespace Brindlefog.Framework;

/// <summary>The picture of an artefact. The rarer it is, the more awake it looks.</summary>
public class ArtefactPicture : Image
{
    /// <summary>Saves and configurations store the index, so the order must stay.</summary>
    static readonly string[] kinds =
    [
        "amulet", "banner", "boots", "bracer", "chainmail", "cloak", "crown", "crystalball", "elvenring", "flute", "grail", "helmet",
        "magicalrobe", "potion", "ring", "shield", "talisman", "tome", "warhorn", "wizardhat",
    ];

    /// <param name="kind">Index of the kind. An unknown one has no picture.</param>
    public void Show(int kind, Rarity rarity) =>
        Picture = kinds.ElementAtOrDefault(kind) is { } name ? Pictures.Get($"artefacts/{name}#{Icon.NameOf(rarity)}") : null;
}
