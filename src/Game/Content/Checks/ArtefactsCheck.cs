/*
 * Checks that the configuration has all that artefacts are made of, and the tables for their
 * upgrades, strength, sale and slots. Rarities, both kinds of bases, prefixes and suffixes must
 * exist, and every part needs valid ranges for its four values.
 */
namespace Brindlefog;

sealed class ArtefactsCheck : ISectionCheck
{
    /// <summary>
    /// The rarities that must have an entry. Further entries are not rejected.
    /// </summary>
    static readonly Rarity[] rarities = [Rarity.Common, Rarity.Rare, Rarity.UltraRare, Rarity.Epic];

    public void Check(ConfigData config, Findings findings)
    {
        var artefacts = config.Artefacts;
        foreach (var rarity in rarities)
        {
            findings.Require(artefacts.Rarities.Any(other => other.Rarity == rarity), "artefacts, rarities",
                $"must have an entry with the rarity {(int)rarity} ({rarity})");
        }
        findings.Require(artefacts.FilteredBases(isPremium: true).Any(), "artefacts, bases",
            "must have an entry with isPremium, because epic artefacts use no others");
        findings.Require(artefacts.FilteredBases(isPremium: false).Any(), "artefacts, bases",
            "must have an entry without isPremium, because only epic artefacts use the others");
        // The probabilities needn't have a certain sum: 0, 3 and 1 pass. An empty list fails at
        // the second condition, because the first is true for it.
        findings.Require(artefacts.Rarities.All(rarity => rarity.Probability >= 0) && artefacts.Rarities.Any(rarity => rarity.Probability > 0),
            "artefacts, rarities", "probability must never be below 0, and at least once above 0");
        findings.Require(artefacts.Prefixes.Count > 0, "artefacts, prefixes", "must not be empty");
        findings.Require(artefacts.Suffixes.Count > 0, "artefacts, suffixes", "must not be empty");
        foreach (var part in artefacts.Prefixes.Concat(artefacts.Suffixes).Concat(artefacts.Bases))
            findings.Require(HasValidRanges(part), $"artefacts, {part.Name}", "must have no minimum above its maximum, such as healthMin above healthMax");

        var levels = artefacts.Progression;
        // Tests the highest level, which the number of entries decides, but reports the number of
        // entries, as that is what can be changed in the configuration.
        findings.Require(levels.MaxUpgradeLevel > 1, "artefacts, upgradeCosts",
            $"must have at least three entries, because the last two are never paid, but has {levels.UpgradeSoulCosts.Count}");
        findings.Require(levels.PowerFactor.Count > 0, "artefacts, powerFactor", "must not be empty");
        findings.Require(levels.SellPrice.Count > 0, "artefacts, sellPrice", "must not be empty");
        // Needs exactly one cost for each slot, so a change of Avatar.SlotCount requires a change
        // of the configuration.
        findings.Require(levels.SlotCosts.Count == Avatar.SlotCount, "artefacts, slotCosts",
            $"must have {Avatar.SlotCount} entries, but has {levels.SlotCosts.Count}");
    }

    /// <summary>
    /// Equal limits are valid and give a fixed value, such as healthMin 5 and healthMax 5.
    /// </summary>
    static bool HasValidRanges(ArtefactsConfig.AffixConfig part) =>
        part.HealthMin <= part.HealthMax && part.SpeedMin <= part.SpeedMax
        && part.AttackMin <= part.AttackMax && part.SpecialMin <= part.SpecialMax;
}
