namespace Brindlefog;

/// <summary>The rooms in which minions produce things, even while the game is closed.</summary>
public sealed class Dungeon : Model
{
    /// <param name="wonStages">The stages won in the main raid. They count as won fights, because a save can be older than
    /// the dungeon.</param>
    public Dungeon(DungeonConfig config, DungeonData data, Avatars avatars, int wonStages = 0)
    {
        data.AddMissing(config.Buildings);
        var generator = new BuildingGenerator(config);
        Buildings = [.. data.Buildings.Select(building => generator.Generate(building, avatars)).OfType<Building>()];
        foreach (var building in Buildings)
            building.IncreaseUnlockProgress(wonStages - building.Unlocks);
    }

    public IReadOnlyList<Building> Buildings { get; }

    public bool IsStorageFullOnAnyBuilding { get; private set => setProperty(ref field, value); }

    /// <summary>Produces for this many seconds: a frame, or all the time since the game was closed.</summary>
    public void Update(double seconds)
    {
        var isAnyFull = false;
        for (var i = 0; i < Buildings.Count; i++)
        {
            Buildings[i].Update(seconds);
            isAnyFull |= Buildings[i].IsUnlocked && Buildings[i].IsStorageFull;
        }
        IsStorageFullOnAnyBuilding = isAnyFull;
    }

    /// <summary>Counts won fights, which unlock the rooms.</summary>
    public void IncreaseUnlockProgressForAllBuildings(int amount)
    {
        if (amount < 1)
            return;
        foreach (var building in Buildings)
            building.IncreaseUnlockProgress(amount);
        onPropertyChanged(nameof(IncreaseUnlockProgressForAllBuildings));
    }

    /// <summary>For developers.</summary>
    public void ForcedUnlock()
    {
        foreach (var building in Buildings)
            building.ForcedUnlock();
        onPropertyChanged(nameof(ForcedUnlock));
    }

    protected override void onDispose()
    {
        foreach (var building in Buildings)
            building.Dispose();
    }
}
