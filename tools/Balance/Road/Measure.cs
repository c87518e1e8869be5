namespace Brindlefog.Balance;

/// <summary>
/// Finds out by fighting how strong the enemies of a stage may be. What they can do together can't be read off their numbers: three
/// bowls of soup that throw boulders are worth more than one.
/// </summary>
sealed class Measure(ConfigData config, Veterans veterans)
{
    /// <summary>In which Tonka sees to it that nobody falls. That is to look like no wonder.</summary>
    public const int GuardedFights = 2;

    /// <summary>The second half of them says how strong.</summary>
    const int Fights = 240;

    /// <summary>In levels.</summary>
    const double FirstStep = 40, LastStep = 1;

    /// <summary>
    /// Beyond the first, the health of the largest enemies comes close to what can be counted, and they hit harder instead. Beyond the
    /// second, whoever strikes first would win.
    /// </summary>
    const double LargestHealth = 265, LargestStrength = 290;

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(new ArtefactsConfig()));
    readonly ExpectedSquad players = new(config, veterans);

    /// <summary>
    /// How strong the enemies of a stage may be for the expected squad to win as often as it should, in levels: they get stronger after each
    /// fight that they lose, and weaker after each that they win, by less and less.
    /// </summary>
    /// <param name="place">On the main road, where such squads are.</param>
    /// <param name="level">Of the squad's upgrades.</param>
    public double Find(RaidStageConfig stage, double place, double level, double confidence)
    {
        var (strength, sum) = (level, 0.0);
        for (var fight = 0; fight < Fights; fight++)
        {
            var step = Math.Max(LastStep, FirstStep / (1 + fight / 3.0));
            strength = Math.Clamp(strength + step * (IsWon(WithStrength(stage, strength), place, level, fight) ? 1 - confidence : -confidence), 0, LargestStrength);
            sum += fight < Fights / 2 ? 0 : strength;
        }
        return sum / (Fights - Fights / 2);
    }

    /// <param name="strength">In levels. Parts of a level, and what lies beyond the highest one, go into what the enemies wear.</param>
    public RaidStageConfig WithStrength(RaidStageConfig stage, double strength)
    {
        var level = (int)Math.Min(strength, config.Avatars.Costs.MaxLevel);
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
        var enemies = new SquadGenerator(generator, ground).Generate(stage, seed);
        return Simulation.Run(ground, players.Build(ground, place, level), enemies, RoadWriter.FightDuration).BattleResult.IsPlayerWinner;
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
