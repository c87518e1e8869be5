/*
 * Checks the rooms of the dungeon, their prices and their slots. Check first compares the list of
 * rooms with the product types, then examines each room by itself, together with the costs and
 * slots that refer to it by id, and ends with the slot upgrades that all rooms share.
 */
namespace Brindlefog;

sealed class DungeonCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var dungeon = config.Dungeon;
        // Enum.GetValues returns the types sorted by number, so a missing, extra, repeated or
        // swapped room fails. DailyQuestsCheck also finds rooms by these numbers.
        findings.Require(dungeon.Buildings.Select(building => building.Id).SequenceEqual(Enum.GetValues<Building.ProductType>().Select(kind => (int)kind)),
            "dungeon, buildings", "must have the ids 0 to 5 in this order, because the screen shows them in the same order");
        foreach (var building in dungeon.Buildings)
            Check(building, dungeon, findings);
        CheckSlots(dungeon.SlotsConfig, findings);
    }

    static void Check(BuildingConfig building, DungeonConfig dungeon, Findings findings)
    {
        var entry = $"dungeon, {building.Name} ({building.Id})";
        var levels = building.Progression;
        findings.Require(
            levels.Count > 0
                && levels.All(level => level is { Production: > 0, Storage: >= 1 and <= int.MaxValue } && level.Storage == Math.Floor(level.Storage)),
            entry, "progression must have at least one level, each with p above 0, and with a whole number from 1 for s");
        // Pairs each level with the next one. Equal neighbours fail, so 60, 50, 50 seconds is
        // reported, while a single level has no pair and passes.
        findings.Require(levels.Zip(levels.Skip(1)).All(step => step.Second.Production < step.First.Production && step.Second.Storage > step.First.Storage),
            entry, "p, the seconds for one load, must fall with each level of progression, and s, the storage, must grow");
        // A costId without matching costs fails in the same way as a list that is too short.
        // Levels beyond the maximum of the room may exist, but they need prices above 0 too.
        findings.Require(dungeon.Costs.FirstOrDefault(costs => costs.Id == building.CostId) is { } prices && prices.Levels.Count >= building.MaxLevel
            && prices.Levels.All(price => price is { ProductionCost.Amount: > 0, StorageCost.Amount: > 0 }),
            entry, $"costId must be the id of costs with at least {building.MaxLevel} levels, all with prices above 0, but is {building.CostId}");
        findings.Require(dungeon.SlotsConfig.Slots.Any(slots => slots.Id == building.Id && slots.SlotUnlocks.Count > 0), entry,
            $"must have an entry in slots with the id {building.Id} that has slotUnlocks");
    }

    static void CheckSlots(BuildingSlotsConfig slots, Findings findings)
    {
        var (minimum, maximum) = (slots.MinPossibleSlotCardAmount, slots.MaxPossibleSlotShardAmount);
        findings.Require(minimum >= 0 && maximum > minimum, "dungeon, slots",
            "minPossibleSlotCardAmount must be at least 0, and maxPossibleSlotShardAmount above that");
        // With a minimum of 1 and a maximum of 4, the levels must be exactly 1, 2, 3 in this
        // order. Enumerable.Range throws for a negative count, so a maximum below the minimum is
        // treated as 0 here, after the rule above has reported it.
        findings.Require(slots.SlotUpgrades.Select(step => step.Level).SequenceEqual(Enumerable.Range(1, Math.Max(0, maximum - minimum))),
            "dungeon, slotUpgrades", $"must have the levels 1 to {maximum - minimum}, one for each shard between the minimum and the maximum of a slot");
        findings.Require(slots.SlotUpgrades.All(step => step.Cost > 0) && slots.SlotUpgrades.Select(step => step.Currency).Distinct().Count() <= 1,
            "dungeon, slotUpgrades", "must have costs above 0, all in the same currency, because the popup can't show more");
    }
}
