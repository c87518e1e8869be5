namespace Brindlefog;

sealed class ArtefactsCheck : ISectionCheck
{
    static readonly Rarity[] rarities = [Rarity.Common, Rarity.Rare, Rarity.UltraRare, Rarity.Epic];

    public void Check(ConfigData config, Findings findings)
    {
        var artefacts = config.Artefacts;
        foreach (var rarity in rarities)
        {
            var entry = $"artefacts, rarity {rarity}";
            findings.Require(artefacts.Rarities.Any(other => other.Rarity == rarity), entry, "is missing");
            findings.Require(artefacts.FilteredBases(rarity == Rarity.Epic).Any(), entry,
                rarity == Rarity.Epic ? "needs a premium base" : "needs a base that is not premium");
        }
        findings.Require(artefacts.Rarities.All(rarity => rarity.Probability >= 0), "artefacts, rarities", "no probability is below 0");
        findings.Require(artefacts.Rarities.Sum(rarity => rarity.Probability) > 0, "artefacts, rarities", "at least one has a probability above 0");
        findings.Require(artefacts.Prefixes.Count > 0, "artefacts, prefixes", "has at least one");
        findings.Require(artefacts.Suffixes.Count > 0, "artefacts, suffixes", "has at least one");
        foreach (var part in artefacts.Prefixes.Concat(artefacts.Suffixes).Concat(artefacts.Bases))
            findings.Require(HasRanges(part), $"artefacts, {part.Name}", "no range ends below its start");

        var levels = artefacts.Progression;
        findings.Require(levels.MaxUpgradeLevel > 1, "artefacts, upgradeCosts", "has at least three prices; the last two are never paid");
        findings.Require(levels.PowerFactor.Count > 0, "artefacts, powerFactor", "has an entry for each level");
        findings.Require(levels.SellPrice.Count > 0, "artefacts, sellPrice", "has an entry for each level");
        findings.Require(levels.SlotCosts.Count == Avatar.SlotCount, "artefacts, slotCosts", $"has {Avatar.SlotCount} prices");
    }

    static bool HasRanges(ArtefactsConfig.AffixConfig part) =>
        part.HealthMin <= part.HealthMax && part.SpeedMin <= part.SpeedMax
        && part.AttackMin <= part.AttackMax && part.SpecialMin <= part.SpecialMax;
}
