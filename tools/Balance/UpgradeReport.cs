using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Shows whether upgrades are worth their price. The same minions fight each other. On one side all stats have the same level. The other
/// side has no upgrades of one stat, and spends the saved gold on the others. If the first side wins less than 50 %, that stat isn't worth
/// its price.
/// </summary>
sealed class UpgradeReport(AvatarsConfig cast)
{
    const int SquadSize = 5;
    const float FightDuration = 120;

    static readonly int[] levels = [5, 10, 20, 40, 80, 120];

    const int Speed = 1;

    /// <summary>
    /// The stats, and the level tables of the minions that fight for each. Special skills are tested twice, because they grow differently in
    /// points and in percent.
    /// </summary>
    static readonly (string Name, int Stat, int[] LevelTables)[] upgrades =
    [
        ("health", 0, [0, 1, 3, 4]), ("speed", Speed, [0, 1, 3, 4]), ("attack", 2, [0, 1, 3, 4]),
        ("special, in points", 3, [0, 3]), ("special, in percent", 3, [1, 4]),
    ];

    readonly AvatarGenerator generator = new(cast, new ArtefactGenerator(new ArtefactsConfig()));

    public void Print(int count)
    {
        Console.WriteLine($"{"fights won, at level",-28}{string.Concat(levels.Select(level => $"{level,8}"))}");
        foreach (var (name, stat, levelTables) in upgrades)
        {
            var scores = levels.Select(level => Enumerable.Range(0, count).AsParallel()
                .Average(seed => Fight(stat, levelTables, level, seed)));
            var columns = scores.Select(score => string.Create(CultureInfo.InvariantCulture, $"{score,8:P0}"));
            Console.WriteLine($"{name,-28}{string.Concat(columns)}");
        }
    }

    /// <returns>1 if the side with all stats wins, 0.5 for a draw, 0 otherwise.</returns>
    double Fight(int omittedStat, int[] levelTables, int level, int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        var members = generator.ReceivableConfigs
            .Where(minion => minion.EvolutionLevel == 0 && levelTables.Contains(minion.ProgressionId))
            .OrderBy(_ => ground.Random.Value()).Take(SquadSize).Select(minion => minion.ShardId).ToList();
        var higherLevel = LevelWithout(omittedStat, level);
        var own = Build([level, level, level, level], true);
        var enemies = Build([.. Enumerable.Range(0, 4).Select(stat => stat == omittedStat ? 0 : higherLevel)], false);
        Simulation.Run(ground, own, enemies, FightDuration);
        return own.NormalizedSquadHealth == enemies.NormalizedSquadHealth ? 0.5
            : own.NormalizedSquadHealth > enemies.NormalizedSquadHealth ? 1 : 0;

        ISquad Build(double[] statLevels, bool isPlayer)
        {
            var group = new AvatarGroupData();
            var avatars = new List<IAvatar>();
            foreach (var shardId in members)
            {
                var rounded = statLevels.Select(statLevel => ground.Random.RoundRandomly(statLevel)).ToList();
                var avatar = generator.Generate(shardId, Math.Min(2, level / 40), rounded[0], rounded[1], rounded[2], rounded[3], []);
                avatars.Add(avatar);
                Formation.Place(avatar, group);
            }
            return squads.Generate(avatars, group, isPlayer);
        }
    }

    /// <summary>The level that three stats reach for the price of all four at this level.</summary>
    double LevelWithout(int omittedStat, int level)
    {
        // In prices of a stat other than speed.
        var allStats = 3 + cast.Costs.SpeedPart;
        var gold = Enumerable.Range(0, level).Sum(PriceAt) * allStats / (allStats - (omittedStat == Speed ? cast.Costs.SpeedPart : 1));
        var newLevel = 0;
        for (; newLevel < cast.Costs.MaxLevel && gold >= PriceAt(newLevel); newLevel++)
            gold -= PriceAt(newLevel);
        return newLevel < cast.Costs.MaxLevel ? newLevel + gold / PriceAt(newLevel) : newLevel;
    }

    long PriceAt(int level) => cast.Costs[level].NormalUpgradeCost.Amount;
}
