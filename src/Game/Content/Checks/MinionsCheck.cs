/*
 * Tests the list of minions, in which one minion has several entries: they share a ShardId, and
 * each has its own ID and evolution step. The public Check groups the entries to find missing
 * steps and duplicates, works out the highest health factor once, and passes it to the private
 * Check for each entry. HasPackContent and Entry serve the other checks too, so that they agree on
 * what can be won and on how an entry is named in findings.
 */
namespace Brindlefog;

/// <summary>Checks the minions themselves: names, evolution steps and health.</summary>
sealed class MinionsCheck : ISectionCheck
{
    /// <summary>The rarities that shard packs ask for. Ultra rare minions can't be won.</summary>
    static readonly Rarity[] winnable = [Rarity.Common, Rarity.Rare, Rarity.Epic];

    /// <summary>Whether a shard pack of this kind contains anything.</summary>
    public static bool HasPackContent(AvatarsConfig config, Rarity rarity, AvatarFaction faction, AvatarType type) =>
        config.Avatars.Any(
            avatar => avatar is { InGameReceivable: true, Premium: false } && avatar.Fits(rarity, faction, type));

    /// <summary>
    /// The step is part of the label because the entries of one minion share the shard id.
    /// </summary>
    public static string Entry(AvatarConfig avatar) => $"avatars, {avatar.Name} ({avatar.ShardId}) at step {avatar.EvolutionLevel}";

    public void Check(ConfigData config, Findings findings)
    {
        var avatars = config.Avatars.Avatars;
        findings.Require(avatars.Count > 0, "avatars", "must not be empty");
        // Sorting makes the order in the configuration irrelevant, while gaps and duplicates still
        // fail: steps 2, 0, 1 pass, but 0, 1 and 0, 0, 1, 2 don't.
        foreach (var minion in avatars.GroupBy(avatar => avatar.ShardId))
        {
            findings.Require(
                minion.Select(avatar => avatar.EvolutionLevel).Order().SequenceEqual([0, 1, 2]),
                $"avatars, {minion.First().Name} ({minion.Key})", "must have an entry for each evolutionStep from 0 to 2");
        }
        foreach (var same in avatars.GroupBy(avatar => avatar.ID))
        {
            findings.Require(same.Count() == 1, $"avatars, id {same.Key}",
                $"must belong to only one entry, but belongs to {string.Join(" and ", same.Select(avatar => avatar.Name))}");
        }
        // Name and step are compared together, because the steps of one minion may share its name.
        // RaidsCheck finds explicit enemies by the same pair, so it must lead to a single entry.
        foreach (var same in avatars.GroupBy(avatar => (avatar.Name, avatar.EvolutionLevel)))
            findings.Require(same.Count() == 1, Entry(same.First()), "name must not be that of another minion, because stages refer to their enemies by name");
        var healthFactor = HighestHealthFactor(config);
        foreach (var avatar in avatars)
            Check(avatar, healthFactor, findings);
        foreach (var rarity in winnable)
        {
            // Each rarity is asked for on its own, so plenty of common minions don't make up for a
            // missing epic one.
            findings.Require(
                HasPackContent(config.Avatars, rarity, AvatarFaction.All, AvatarType.All),
                $"avatars, rarity {rarity}", "must have at least one minion with ingameReceivable and without premium");
        }
    }

    static void Check(AvatarConfig avatar, double healthFactor, Findings findings)
    {
        var entry = Entry(avatar);
        findings.Require(avatar.Name.Length > 0, entry, "name must not be empty");
        findings.Require(avatar.ShardId >= 0, entry, $"shardId must be at least 0, but is {avatar.ShardId}");
        // A single flag is a power of two: 1, 2 and 4 pass, while 3, the sum of 1 and 2, and 0
        // fail.
        findings.Require(
            BitOperations.IsPow2((int)avatar.Faction) && BitOperations.IsPow2((int)avatar.Type) && BitOperations.IsPow2((int)avatar.Rarity),
            entry, "faction, type and rarity must be a single one each, not a sum of several");
        findings.Require(avatar.Speed > 0, entry, $"speed must be above 0, but is {avatar.Speed}");

        // Fights store health in 32-bit integers.
        var highestHealth = avatar.Health * healthFactor;
        // The product is a double, so it can exceed the range of an integer and be reported
        // instead of wrapping around. Without any levels the factor is 0, and every minion fails
        // here.
        findings.Require(highestHealth is >= 1 and < int.MaxValue, entry,
            $"health must stay between 1 and {int.MaxValue} with all upgrades and the best artefacts, but becomes {highestHealth:0}");
    }

    /// <summary>The factor of a minion's health at the best level, with the best artefacts.</summary>
    static double HighestHealthFactor(ConfigData config)
    {
        var artefacts = config.Artefacts;
        // The maximum of each kind of part is taken separately, as if one artefact combined the
        // best prefix, suffix and base.
        var bestHealth = Best(artefacts.Prefixes) + Best(artefacts.Suffixes) + Best(artefacts.Bases);
        var bestFactor = artefacts.Rarities.Select(rarity => rarity.Factor).DefaultIfEmpty().Max();
        var bestLevel = artefacts.Progression.PowerFactor.DefaultIfEmpty().Max();
        // Takes the best level of all tables, not only the minion's own, so the result is an upper
        // limit that one number can express for all minions.
        var levels = config.Avatars.Progressions.SelectMany(table => table.Levels).Select(level => level.Health);
        // If the best parts add up to 20, with a rarity factor of 2 and a power factor of 3, each
        // slot adds 20 / 100 * 2 * 3 = 1.2 to the 1 in the brackets. Dividing by 100.0 keeps the
        // fraction, which an integer division would drop.
        return levels.DefaultIfEmpty().Max() * (1 + Avatar.SlotCount * bestHealth / 100.0 * bestFactor * bestLevel);

        static int Best(IEnumerable<ArtefactsConfig.AffixConfig> parts) => parts.Select(part => part.HealthMax).DefaultIfEmpty().Max();
    }
}
