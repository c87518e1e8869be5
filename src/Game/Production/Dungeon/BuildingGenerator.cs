namespace Brindlefog;

public sealed class BuildingGenerator(DungeonConfig config)
{
    /// <summary>Null if the room is no longer configured. Its saved data is kept.</summary>
    public Building? Generate(BuildingData data, Avatars avatars)
    {
        var building = config.Buildings.FirstOrDefault(building => building.Id == data.ConfigId);
        if (building is not { Progression.Count: > 0 } || !Enum.IsDefined((Building.ProductType)building.Id))
            return null;
        return new(
            data,
            building,
            config.Costs.FirstOrDefault(costs => costs.Id == building.CostId) ?? new(),
            config.SlotsConfig.Slots.FirstOrDefault(slots => slots.Id == building.Id) ?? new(),
            config.SlotsConfig,
            avatars);
    }
}
