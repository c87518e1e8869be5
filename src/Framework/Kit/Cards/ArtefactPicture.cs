namespace Brindlefog.Framework;

/// <summary>An artefact, the more awake the rarer it is.</summary>
public class ArtefactPicture : Image
{
    /// <summary>Saves and configurations name them by their place here.</summary>
    static readonly string[] kinds =
    [
        "amulet", "banner", "boots", "bracer", "chainmail", "cloak", "crown", "crystalball", "elvenring", "flute", "grail", "helmet",
        "magicalrobe", "potion", "ring", "shield", "talisman", "tome", "warhorn", "wizardhat",
    ];

    /// <param name="kind">The number of its kind. An unknown one has no picture.</param>
    /// <param name="rarity">Of the artefact.</param>
    public void Show(int kind, Rarity rarity) =>
        Picture = kinds.ElementAtOrDefault(kind) is { } name ? Pictures.Get($"artefacts/{name}#{Icon.NameOf(rarity)}") : null;
}
