namespace Brindlefog.Balance;

/// <summary>
/// The pace of the main road: which squad it expects at a stage, how likely that squad wins, and what the win pays. A climb from the first
/// stage pays for the upgrades that a stage needs. Everything else that it needs survives a reset and grows from reset to reset. After
/// changes here, generate the raids again and look at the report "walls".
/// </summary>
sealed class Curve(AvatarsConfig minions)
{
    /// <summary>
    /// Stages, and the level of upgrades that the climb to them pays for. The jump at stage 5 lets new players lose against Gerkin, so that
    /// they notice upgrades.
    /// </summary>
    static readonly (double Stage, double Level)[] levels =
    [
        (1, 0), (4, 0), (5, 3), (10, 4.5), (20, 7.5), (40, 15), (80, 31), (100, 43), (160, 68), (200, 92), (240, 113), (280, 131), (320, 147),
        (360, 161), (400, 172),
    ];

    /// <summary>
    /// Stages, and how many levels the things that survive a reset are worth: artefacts, boosts, traps and saved gold, but not better minions
    /// and their skills. It may only grow as fast as players earn these, otherwise all players would be stuck for weeks.
    /// </summary>
    static readonly (double Stage, double Levels)[] lasting = [(100, 0), (120, 8.5), (160, 17.5), (205, 20.5), (252, 27), (308, 35.5), (350, 41), (400, 46)];

    /// <summary>How many of these levels come from boosts, traps and another try, which don't exist against a boss.</summary>
    const double Help = 15;

    /// <summary>Stages of an event, and the level of their enemies. Players don't reach the last ones before the third month.</summary>
    static readonly (double Stage, double Level)[] eventLevels = [(1, 4), (5, 15), (10, 31), (15, 43), (20, 57), (25, 106), (30, 155), (35, 200), (40, 252)];

    /// <summary>Stages, and by how many levels speed is below the other stats, or above if negative. It is never below a third.</summary>
    static readonly (double Stage, double Levels)[] speedLag = [(40, 10), (80, 4), (120, 4), (160, -4), (240, -8), (340, -14)];

    /// <summary>Stages, and the average evolution step of minions there. Used until <see cref="Veterans"/> provide real squads.</summary>
    static readonly (double Stage, double Step)[] steps = [(1, 0), (25, 0), (50, 0.2), (80, 0.6), (120, 1)];

    /// <summary>Stages, and how many upgrades a win pays for.</summary>
    static readonly (double Stage, double Upgrades)[] pay =
    [
        (1, 5), (5, 5), (20, 9), (40, 12), (80, 9), (100, 5), (105, 3.2), (155, 2.6), (175, 3.5), (205, 3.2), (255, 3.2), (305, 2.8), (355, 2.4),
        (400, 2),
    ];

    /// <summary>Stages, and the number of enemies in a crowd.</summary>
    static readonly (double Stage, double Size)[] crowdSizes = [(1, 2), (11, 3), (25, 5), (60, 8), (120, 10), (320, 15)];

    /// <summary>The chances of the expected squad in the ten fights of a chapter. The fifth and the tenth are the hardest.</summary>
    static readonly double[] confidence = [0.95, 0.95, 0.9, 0.85, 0.65, 0.95, 0.85, 0.75, 0.75, 0.5];

    /// <summary>
    /// Stages, and which part of these differences remains, from 0 to 1. On later stages, a single much harder fight would stop all players
    /// for days.
    /// </summary>
    static readonly (double Stage, double Fraction)[] confidenceRange = [(80, 1), (160, 0.5), (220, 0)];

    /// <summary>The chance in every fight where no differences remain.</summary>
    const double EvenConfidence = 0.7;

    /// <summary>How many times as strong a minion gets by this many levels.</summary>
    public static double GrowthOf(double levels) => Math.Pow(1.05, levels);

    /// <summary>The reverse of <see cref="GrowthOf"/>.</summary>
    public static double LevelsOf(double growth) => Math.Log(growth, 1.05);

    public static double LevelAt(double stage) => Interpolate(levels, stage);

    public static double LastingAt(double stage) => Interpolate(lasting, stage);

    public static double LevelWithoutHelp(double stage) => LevelAt(stage) - Math.Min(Help, LastingAt(stage));

    public static double StepAt(double stage) => Interpolate(steps, stage);

    public static int SpeedAt(double stage, int level) => Math.Max(level / 3, level - (int)Interpolate(speedLag, stage));

    public static double EventLevelAt(double stage) => Interpolate(eventLevels, stage);

    public static int CrowdAt(int stage) => (int)Interpolate(crowdSizes, stage);

    /// <summary>The chance of the expected squad. The first fights are easier, because new players don't know yet where to place minions.</summary>
    public static double ConfidenceAt(int stage) => stage switch
    {
        < 5 => 0.98,
        5 => 0.87,
        _ => EvenConfidence + Interpolate(confidenceRange, stage) * (confidence[(stage - 1) % 10] - EvenConfidence),
    };

    public long GoldAt(double stage) => Round(Interpolate(pay, stage) * PriceAt(LevelAt(stage)));

    /// <summary>Rounds to two significant digits.</summary>
    public static long Round(double amount)
    {
        var digit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, amount))) - 1));
        return (long)(Math.Round(amount / digit) * digit);
    }

    long PriceAt(double level) => minions.Costs[Math.Min((int)level, minions.Costs.MaxLevel - 1)].NormalUpgradeCost.Amount;

    static double Interpolate((double Stage, double Value)[] points, double stage)
    {
        var next = Array.FindIndex(points, point => point.Stage >= stage);
        if (next <= 0)
            return next == 0 ? points[0].Value : points[^1].Value;
        var (from, to) = (points[next - 1], points[next]);
        return from.Value + (to.Value - from.Value) * (stage - from.Stage) / (to.Stage - from.Stage);
    }
}
