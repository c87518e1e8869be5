namespace Brindlefog;

sealed class DungeonCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var dungeon = config.Dungeon;
        findings.Require(dungeon.Buildings.Select(building => building.Id).SequenceEqual(Enum.GetValues<Building.ProductType>().Select(kind => (int)kind)),
            "dungeon", "has the buildings 0 to 5 in this order, because it is the order on the screen");
        foreach (var building in dungeon.Buildings)
            Check(building, dungeon, findings);
        CheckSlots(dungeon.SlotsConfig, findings);
    }

    static void Check(BuildingConfig building, DungeonConfig dungeon, Findings findings)
    {
        var entry = $"dungeon, {building.Name} ({building.Id})";
        var levels = building.Progression;
        findings.Require(levels.Count > 0 && levels.All(level => level is { Production: > 0, Storage: >= 1 and <= int.MaxValue } && level.Storage == Math.Floor(level.Storage)),
            entry, "has a progression with times above 0, and whole numbers from 1 for the storage");
        findings.Require(levels.Zip(levels.Skip(1)).All(step => step.Second.Production < step.First.Production && step.Second.Storage > step.First.Storage),
            entry, "gets faster and stores more with each level");
        findings.Require(dungeon.Costs.FirstOrDefault(costs => costs.Id == building.CostId) is { } prices && prices.Levels.Count >= building.MaxLevel
            && prices.Levels.All(price => price is { ProductionCost.Amount: > 0, StorageCost.Amount: > 0 }),
            entry, $"has {building.MaxLevel} prices in its costs, {building.CostId}");
        findings.Require(dungeon.SlotsConfig.Slots.Any(slots => slots.Id == building.Id && slots.SlotUnlocks.Count > 0), entry, "has slots");
    }

    static void CheckSlots(BuildingSlotsConfig slots, Findings findings)
    {
        var (least, most) = (slots.MinPossibleSlotCardAmount, slots.MaxPossibleSlotShardAmount);
        findings.Require(least >= 0 && most > least, "dungeon, slots", "has a larger maximum of shards with all upgrades than without");
        findings.Require(slots.SlotUpgrades.Select(step => step.Level).SequenceEqual(Enumerable.Range(1, Math.Max(0, most - least))),
            "dungeon, slotUpgrades", $"has the levels 1 to {most - least}, one for each card");
        findings.Require(slots.SlotUpgrades.All(step => step.Cost > 0) && slots.SlotUpgrades.Select(step => step.Currency).Distinct().Count() <= 1,
            "dungeon, slotUpgrades", "has prices, all in the same currency, because the popup can't show more");
    }
}
