namespace Gallery;

/// <summary>One of Tonka's lessons, and a game in which it comes next.</summary>
/// <param name="Number">Its number in the configuration.</param>
/// <param name="Reached">Number of stages that the player has won.</param>
/// <param name="Level">Level of all upgrades of the squad.</param>
/// <param name="Begin">What the player does to start the lesson. Null if it starts by itself or after the next fight.</param>
sealed record Lesson(int Number, int Reached, int Level = 0, Action<TutorialGame>? Begin = null)
{
    static readonly string[] squad = ["Nibknuckle", "Tonka", "Pipsling", "Boohilda", "Clatterby", "Furnagut", "Forkbert", "Gerkin", "Brothilda"];

    public static IReadOnlyList<Lesson> All { get; } =
    [
        new(0, 0), new(1, 1), new(2, 2), new(6, 4), new(8, 4), new(9, 4, Level: 4), new(4, 5, Level: 4),
        Before(MapBuilding.DailySpin, 13, level: 20), new(5, 8, Level: 20),
        new(10, 12, Level: 12, Begin: Evolve),
        new(12, 20, Level: 20),
        Before(MapBuilding.Tavern, 15, level: 40),
        Before(MapBuilding.Reset, 16, level: 80),
        Before(MapBuilding.Replicator, 14, level: 140),
    ];

    public static Lesson Of(int number) => All.Single(lesson => lesson.Number == number);

    /// <summary>A save in which all earlier lessons are done.</summary>
    public SaveData Save()
    {
        var save = new SaveData { Currency = { Gold = 100, Diamonds = 50, Souls = 100 } };
        save.Raids.Raids.Add(new(ShippedConfiguration.Shared.Raids.MainRaid.Id, Raids.MAIN_RAID_SEED, stage: Reached, maxStage: Reached));
        var followsPreviousLesson = Number < 9 && Number != 6;
        save.Tutorial.Step = followsPreviousLesson ? Number : -1;
        save.Tutorial.IsComplete = Reached >= Tutorial.GerkinLevel;
        save.Tutorial.StepsCompleted.AddRange(All.TakeWhile(lesson => lesson != this).Select(lesson => lesson.Number));
        var minions = squad.Take(Number switch { 0 => 0, 1 => 1, _ => Math.Min(Reached < 5 ? 3 : 4 + Reached / 10, squad.Length) }).ToList();
        // Lesson 2 adds the third minion to the squad.
        foreach (var (index, name) in minions.Index())
            AddMinion(save, name, isInSquad: (Number, index) != (2, 2), index);
        if (Number == 12)
            save.Traps.AddTrap(0, 2);
        return save;
    }

    /// <summary>Writes the save to a folder, so that the real program can continue it.</summary>
    public async Task Write(string path)
    {
        if (Directory.Exists(path) && Directory.EnumerateFileSystemEntries(path).Any())
            throw new IOException($"{path} isn't empty. Choose a new folder, because this one may contain a game.");
        var save = Save();
        (save.Starts, save.SaveTimestamp, save.Time.LastSeen) = (1, DateTime.UtcNow, DateTime.UtcNow);
        var folder = new DataFolder(path);
        await new SaveFiles(folder, new DeviceKey(folder)).Replace("1", save);
    }

    /// <summary>A lesson that starts when the player wins another stage, which unlocks the building.</summary>
    static Lesson Before(MapBuilding building, int number, int level) => new(number, ShippedConfiguration.Shared.Map.LevelOf(building) - 1, level);

    static void Evolve(TutorialGame game)
    {
        var minion = game.Features.Avatars.AllAvatars[0];
        game.Map.GoToAvatars();
        game.Stage.Wait(1);
        var squad = game.Map.Trainer.SquadSetupViewModel;
        squad.ShowDetails(squad.SquadViewModels.First(card => card.Avatar == minion));
        game.Stage.Wait(1);
        minion.Evolve(1);
        game.Stage.Wait(3);
    }

    void AddMinion(SaveData save, string name, bool isInSquad, int index)
    {
        var shardId = ShippedConfiguration.Shared.Avatars.Avatars.First(config => config.Name == name).ShardId;
        var minion = AvatarGenerator.GenerateNew(shardId, Reached > 5 ? 30 : 5);
        minion.EvolutionLevel = Math.Min(2, Level / 60);
        minion.AttackUpgradeLevel = minion.HealthUpgradeLevel = minion.SpecialUpgradeLevel = Level;
        save.Avatars.AddData(minion);
        if (isInSquad)
            // Tonka is a tank and stands in front.
            save.Groups[0].AddEntry(new AvatarGroupEntry(minion.Id, name == "Tonka" ? 3 : 6 + index));
    }
}
