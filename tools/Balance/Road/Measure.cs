namespace Brindlefog.Balance;

/// <summary>
/// Finds out by fighting how strong the enemies of a stage may be. What they can do together can't be read off their numbers: three
/// bowls of soup that throw boulders are worth more than one.
/// </summary>
sealed class Measure(AvatarsConfig minions)
{
    /// <summary>In which Tonka sees to it that nobody falls. That is to look like no wonder.</summary>
    public const int GuardedFights = 2;

    /// <summary>The closer it comes, the more fights a step takes.</summary>
    const int Steps = 8, FightsMoreAStep = 7;

    /// <summary>
    /// Beyond the first, the health of the largest enemies comes close to what can be counted, and they hit harder instead. Beyond the
    /// second, whoever strikes first would win.
    /// </summary>
    const double LargestHealth = 265, LargestStrength = 290;

    readonly AvatarGenerator generator = new(minions, new ArtefactGenerator(new ArtefactsConfig()));

    /// <summary>How strong the enemies of a stage may be for the expected squad to win as often as it should, in levels.</summary>
    /// <param name="place">On the main road, where such squads are.</param>
    /// <param name="start">The level of their upgrades.</param>
    public double Find(RaidStageConfig stage, double place, double start, double confidence)
    {
        var (low, high) = (Math.Max(0, start - 15), Math.Min(LargestStrength, start + 25 + place / 3));
        for (var step = 0; step < Steps; step++)
        {
            var middle = (low + high) / 2;
            if (WinsOf(WithStrength(stage, middle), place, start, (step + 1) * FightsMoreAStep) >= confidence)
                low = middle;
            else
                high = middle;
        }
        return (low + high) / 2;
    }

    /// <summary>The part of its fights that the expected squad wins with its upgrades at this level.</summary>
    public double WinsOf(RaidStageConfig stage, double place, double level, int count) =>
        Enumerable.Range(0, count).Count(seed => IsWon(stage, place, level, seed)) / (double)count;

    /// <param name="strength">In levels. Parts of a level, and what lies beyond the highest one, go into what the enemies wear.</param>
    public RaidStageConfig WithStrength(RaidStageConfig stage, double strength)
    {
        var level = (int)Math.Min(strength, minions.Costs.MaxLevel);
        var excess = Math.Max(0, strength - LargestHealth);
        var (health, attack) = (Percent(strength - excess - level), Percent(strength + excess - level));
        return new()
        {
            Level = stage.Level,
            Background = stage.Background,
            Rewards = stage.Rewards,
            Artefact = new() { Health = health, Attack = attack, Special = attack },
            Avatars = new()
            {
                ExplicitConfigs = stage.Avatars.ExplicitConfigs,
                GeneratorConfigs = stage.Avatars.GeneratorConfigs,
                HpLevel = level,
                SpeedLevel = level / 3,
                AttackLevel = level,
                SpecialLevel = level,
            },
        };

        static int Percent(double levels) => (int)Math.Round((Curve.GrowthOf(levels) - 1) * 100);
    }

    bool IsWon(RaidStageConfig stage, double place, double level, int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        var own = new ExpectedSquad(generator).Build(squads, place, level, ground.Chance);
        return Simulation.Run(ground, own, squads.Generate(stage, seed), RoadWriter.FightDuration).BattleResult.IsPlayerWinner;
    }

    /// <summary>Makes enemies that are weaker than anybody without upgrades: what they wear weighs them down.</summary>
    public static RaidStageConfig Weaken(RaidStageConfig stage) => new()
    {
        Level = stage.Level,
        Background = stage.Background,
        Rewards = stage.Rewards,
        Artefact = new() { Health = -20, Attack = -20, Special = -20 },
        Avatars = stage.Avatars,
    };
}
