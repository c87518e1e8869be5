namespace Brindlefog.Balance;

/// <summary>
/// The pace of the main road: which squad it expects at a stage, how likely that squad wins, and what the win pays. A climb from the
/// first stage pays for the upgrades that a stage needs. Whatever else it needs survives a reset and grows with each round. After
/// changes here, generate the raids again and look at the report "walls".
/// </summary>
sealed class Curve(AvatarsConfig minions)
{
    /// <summary>Stages, and the level of upgrades that the way there pays for. Gerkin's win makes players notice upgrades.</summary>
    static readonly (double Stage, double Level)[] levels =
        [(1, 0), (4, 0), (5, 3), (10, 4.5), (20, 7.5), (40, 15), (80, 31), (100, 43), (160, 68), (200, 92), (240, 113), (280, 131), (320, 147), (360, 161), (400, 172)];

    /// <summary>
    /// Stages, and how many levels everything is worth that survives a reset, besides better minions and their skills: artefacts, help,
    /// traps and saved gold. It grows as steadily as players earn it, because a stretch that needs more holds everybody for weeks.
    /// </summary>
    static readonly (double Stage, double Levels)[] lasting = [(100, 0), (120, 8.5), (160, 17.5), (205, 20.5), (252, 27), (308, 35.5), (350, 41), (400, 46)];

    /// <summary>How many of these levels are help, traps and luck, which don't exist against a boss.</summary>
    const double Help = 15;

    /// <summary>Stages of an event, and the level of their enemies. Nobody reaches the last ones before the third month.</summary>
    static readonly (double Stage, double Level)[] eventLevels = [(1, 4), (5, 15), (10, 31), (15, 43), (20, 57), (25, 106), (30, 155), (35, 200), (40, 252)];

    /// <summary>Stages, and by how many levels speed lags behind, or leads if negative. It has a third of the others at least.</summary>
    static readonly (double Stage, double Levels)[] speedLag = [(40, 10), (80, 4), (120, 4), (160, -4), (240, -8), (340, -14)];

    /// <summary>Stages, and the average evolution step of minions there. Used until <see cref="Veterans"/> provide real squads.</summary>
    static readonly (double Stage, double Step)[] steps = [(1, 0), (25, 0), (50, 0.2), (80, 0.6), (120, 1)];

    /// <summary>Stages, and how many upgrades a win pays for.</summary>
    static readonly (double Stage, double Upgrades)[] pay = [(1, 5), (5, 5), (20, 9), (40, 12), (80, 9), (100, 5), (105, 3.2), (155, 2.6), (175, 3.5), (205, 3.2), (255, 3.2), (305, 2.8), (355, 2.4), (400, 2)];

    /// <summary>Stages, and the number of enemies in a crowd.</summary>
    static readonly (double Stage, double Size)[] crowds = [(1, 2), (11, 3), (25, 5), (60, 8), (120, 10), (320, 15)];

    /// <summary>The chances of the expected squad in ten fights: an easy start, a friend of the leader, the leader himself.</summary>
    static readonly double[] confidence = [0.95, 0.95, 0.9, 0.85, 0.65, 0.95, 0.85, 0.75, 0.75, 0.5];

    /// <summary>Stages, and how much of these differences remains. Later one much harder fight would stop everybody for days.</summary>
    static readonly (double Stage, double Part)[] hills = [(80, 1), (160, 0.5), (220, 0)];

    const double EvenConfidence = 0.7;

    /// <summary>How many times as strong a minion gets by this many levels.</summary>
    public static double GrowthOf(double levels) => Math.Pow(1.05, levels);

    public static double LevelsOf(double growth) => Math.Log(growth, 1.05);

    public static double LevelAt(double stage) => At(levels, stage);

    public static double LastingAt(double stage) => At(lasting, stage);

    public static double LevelWithoutHelp(double stage) => LevelAt(stage) - Math.Min(Help, LastingAt(stage));

    public static double StepAt(double stage) => At(steps, stage);

    public static int SpeedAt(double stage, int level) => Math.Max(level / 3, level - (int)At(speedLag, stage));

    public static double EventLevelAt(double stage) => At(eventLevels, stage);

    public static int CrowdAt(int stage) => (int)At(crowds, stage);

    /// <summary>New players place their first squad anywhere on the field, and must win all the same.</summary>
    public static double ConfidenceAt(int stage) => stage < 5 ? 0.98 : stage == 5 ? 0.87 : EvenConfidence + At(hills, stage) * (confidence[(stage - 1) % 10] - EvenConfidence);

    public long GoldAt(double stage) => Round(At(pay, stage) * PriceAt(LevelAt(stage)));

    /// <summary>Rounds to two significant digits.</summary>
    public static long Round(double amount)
    {
        var digit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, amount))) - 1));
        return (long)(Math.Round(amount / digit) * digit);
    }

    long PriceAt(double level) => minions.Costs[Math.Min((int)level, minions.Costs.MaxLevel - 1)].NormalUpgradeCost.Amount;

    static double At((double Stage, double Value)[] points, double stage)
    {
        var next = Array.FindIndex(points, point => point.Stage >= stage);
        if (next <= 0)
            return next == 0 ? points[0].Value : points[^1].Value;
        var (from, to) = (points[next - 1], points[next]);
        return from.Value + (to.Value - from.Value) * (stage - from.Stage) / (to.Stage - from.Stage);
    }
}
