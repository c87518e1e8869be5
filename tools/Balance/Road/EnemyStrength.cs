namespace Brindlefog.Balance;

/// <summary>
/// Finds out how strong the enemies of a stage may be, by letting them fight. It can't be calculated from their stats, because some minions
/// are much stronger together.
/// </summary>
sealed class EnemyStrength(ConfigData config, Veterans veterans)
{
    /// <summary>
    /// In these first fights the tutorial keeps the player's minions alive. The enemies are extra weak, so that this looks natural.
    /// </summary>
    public const int GuardedFights = 2;

    /// <summary>The result is the average over the second half.</summary>
    const int Fights = 240;

    /// <summary>By how many levels the strength changes after the first fight, and at least after the others.</summary>
    const double FirstStep = 40, MinStep = 1;

    /// <summary>
    /// Levels. Above the first, the health of the largest enemies would exceed the range of its type, so they hit harder instead. Above the
    /// second, the first hit would decide the fight.
    /// </summary>
    const double MaxHealthLevel = 265, MaxStrength = 290;

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(new ArtefactsConfig()));
    readonly ExpectedSquad expectedSquad = new(config, veterans);

    /// <summary>
    /// Finds the level of enemies at which the expected squad wins as often as it should. Enemies get stronger after each fight that they
    /// lose and weaker after each that they win, in smaller and smaller steps.
    /// </summary>
    /// <param name="roadStage">The stage of the main road where players have such squads.</param>
    /// <param name="level">The level of the squad's upgrades.</param>
    /// <param name="confidence">The fraction of the fights that the squad should win.</param>
    public double Find(RaidStageConfig stage, double roadStage, double level, double confidence)
    {
        var (strength, sum) = (level, 0.0);
        for (var fight = 0; fight < Fights; fight++)
        {
            var step = Math.Max(MinStep, FirstStep / (1 + fight / 3.0));
            var isWon = IsWon(WithStrength(stage, strength), roadStage, level, fight);
            strength = Math.Clamp(strength + step * (isWon ? 1 - confidence : -confidence), 0, MaxStrength);
            sum += fight < Fights / 2 ? 0 : strength;
        }
        return sum / (Fights - Fights / 2);
    }

    /// <param name="strength">Levels. Fractions, and what exceeds the highest level, become artefacts of the enemies.</param>
    public RaidStageConfig WithStrength(RaidStageConfig stage, double strength)
    {
        var level = (int)Math.Min(strength, config.Avatars.Costs.MaxLevel);
        var excess = Math.Max(0, strength - MaxHealthLevel);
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

    bool IsWon(RaidStageConfig stage, double roadStage, double level, int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var enemies = new SquadGenerator(generator, ground).Generate(stage, seed);
        return Simulation.Run(ground, expectedSquad.Build(ground, roadStage, level), enemies, RoadWriter.FightDuration).BattleResult.IsPlayerWinner;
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
