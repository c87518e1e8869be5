using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Whether upgrades are worth their price: the same minions fight each other, one side with all stats at one level, the other without
/// one stat but further in the rest by what that has saved. Below 50 % the stat isn't worth buying.
/// </summary>
sealed class UpgradeReport(AvatarsConfig cast)
{
    const int SquadSize = 5;
    const float FightDuration = 120;

    static readonly int[] levels = [5, 10, 20, 40, 80, 120];

    const int Speed = 1;

    /// <summary>The stats in the order of their levels. Special skills grow in two ways, for tanks and for others.</summary>
    static readonly (string Name, int Stat, int[] LevelTables)[] upgrades =
        [("health", 0, [0, 1, 3, 4]), ("speed", Speed, [0, 1, 3, 4]), ("attack", 2, [0, 1, 3, 4]), ("special, in points", 3, [0, 3]), ("special, in percent", 3, [1, 4])];

    readonly AvatarGenerator generator = new(cast, new ArtefactGenerator(new ArtefactsConfig()));

    public void Print(int count)
    {
        Console.WriteLine($"{"fights won, at level",-28}{string.Concat(levels.Select(level => $"{level,8}"))}");
        foreach (var (name, stat, levelTables) in upgrades)
        {
            var shares = levels.Select(level => Enumerable.Range(0, count).AsParallel()
                .Average(seed => Fight(stat, levelTables, level, seed)));
            Console.WriteLine($"{name,-28}{string.Concat(shares.Select(share => string.Create(CultureInfo.InvariantCulture, $"{share,8:P0}")))}");
        }
    }

    double Fight(int omitted, int[] levelTables, int level, int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        var members = generator.ReceivableConfigs
            .Where(minion => minion.EvolutionLevel == 0 && levelTables.Contains(minion.ProgressionId))
            .OrderBy(_ => ground.Random.Value()).Take(SquadSize).Select(minion => minion.ShardId).ToList();
        var other = LevelWithout(omitted, level);
        var own = Build([level, level, level, level], true);
        var enemies = Build([.. Enumerable.Range(0, 4).Select(stat => stat == omitted ? 0 : other)], false);
        Simulation.Run(ground, own, enemies, FightDuration);
        return own.NormalizedSquadHealth == enemies.NormalizedSquadHealth ? 0.5
            : own.NormalizedSquadHealth > enemies.NormalizedSquadHealth ? 1 : 0;

        ISquad Build(double[] statLevels, bool isPlayer)
        {
            var group = new AvatarGroupData();
            var avatars = new List<IAvatar>();
            foreach (var shardId in members)
            {
                var spread = statLevels.Select(statLevel => ground.Random.Spread(statLevel)).ToList();
                var avatar = generator.Generate(shardId, Math.Min(2, level / 40), spread[0], spread[1], spread[2], spread[3], []);
                avatars.Add(avatar);
                Formation.Place(avatar, group);
            }
            return squads.Generate(avatars, group, isPlayer);
        }
    }

    /// <summary>The level that three stats reach for the price of all four at this level.</summary>
    double LevelWithout(int omitted, int level)
    {
        var all = 3 + cast.Costs.SpeedPart;
        var rest = Enumerable.Range(0, level).Sum(PriceAt) * all / (all - (omitted == Speed ? cast.Costs.SpeedPart : 1));
        var reached = 0;
        for (; reached < cast.Costs.MaxLevel && rest >= PriceAt(reached); reached++)
            rest -= PriceAt(reached);
        return reached < cast.Costs.MaxLevel ? reached + rest / PriceAt(reached) : reached;
    }

    long PriceAt(int level) => cast.Costs[level].NormalUpgradeCost.Amount;
}
