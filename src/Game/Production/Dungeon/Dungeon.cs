namespace Brindlefog;

/// <summary>The rooms below the map, in which minions work while the player sleeps.</summary>
public sealed class Dungeon : Model
{
    /// <param name="wonStages">Of the main raid. Each was a won fight, also from before there was a dungeon.</param>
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

    /// <summary>Works for so long: a frame, a night or a year.</summary>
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

    /// <summary>So many fights were won: each brings the closed doors nearer to opening.</summary>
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
