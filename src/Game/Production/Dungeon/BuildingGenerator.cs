/*
 * Joins a room's saved data with its configuration, matched by id, to create the Building.
 */
namespace Brindlefog;

public sealed class BuildingGenerator(DungeonConfig config)
{
    /// <summary>Null if the room is no longer configured. Its saved data is kept.</summary>
    public Building? Generate(BuildingData data, Avatars avatars)
    {
        var room = config.Buildings.FirstOrDefault(room => room.Id == data.ConfigId);
        // Without levels, MaxLevel would be -1, and the clamp in BuildingConfig's indexer would
        // throw.
        if (room is not { Progression.Count: > 0 } || !Enum.IsDefined((Building.ProductType)room.Id))
            return null;
        // Missing costs or slots give default configurations, not null.
        return new(
            data,
            room,
            config.Costs.FirstOrDefault(costs => costs.Id == room.CostId) ?? new(),
            config.SlotsConfig.Slots.FirstOrDefault(slots => slots.Id == room.Id) ?? new(),
            config.SlotsConfig,
            avatars);
    }
}
