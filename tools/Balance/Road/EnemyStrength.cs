namespace Brindlefog.Balance;

/// <summary>
/// Finds by fighting how strong the enemies of a stage may be. Their numbers don't tell what they can do together: three bowls of soup
/// that throw boulders are worth more than one.
/// </summary>
sealed class EnemyStrength(ConfigData config, Veterans veterans)
{
    /// <summary>In these first fights Tonka keeps everybody alive, which shouldn't look like a miracle.</summary>
    public const int GuardedFights = 2;

    /// <summary>The result is the average over the second half.</summary>
    const int Fights = 240;

    /// <summary>Levels.</summary>
    const double FirstStep = 40, LastStep = 1;

    /// <summary>
    /// Levels. Above the first, the health of the largest enemies nears the limit of its type, so they hit harder instead. Above the
    /// second, the first hit would decide the fight.
    /// </summary>
    const double LargestHealth = 265, LargestStrength = 290;

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(new ArtefactsConfig()));
    readonly ExpectedSquad players = new(config, veterans);

    /// <summary>
    /// The level at which the expected squad wins as often as it should. Enemies get stronger after each fight that they lose and weaker
    /// after each that they win, in ever smaller steps.
    /// </summary>
    /// <param name="place">The stage of the main road where such squads are.</param>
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

    /// <param name="strength">Levels. Fractions, and what exceeds the highest level, go into the enemies' artefacts.</param>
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

    /// <summary>Makes enemies weaker than minions without upgrades, by artefacts with negative values.</summary>
    public static RaidStageConfig Weaken(RaidStageConfig stage) => new()
    {
        Level = stage.Level,
        Background = stage.Background,
        Rewards = stage.Rewards,
        Artefact = new() { Health = -20, Attack = -20, Special = -20 },
        Avatars = stage.Avatars,
    };
}
