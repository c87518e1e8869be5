namespace Brindlefog.Balance;

/// <summary>
/// The pace of the main road: whom it expects at a stage, how sure that squad may be of its win, and what the win pays. A climb from the
/// first stage pays for the upgrades that a stage asks for. What it asks for besides stays with a player who starts over, and grows with each
/// round. Tune here, write the raids anew, and look at the walls.
/// </summary>
sealed class Curve(AvatarsConfig minions)
{
    /// <summary>Places on the road, and the level of all upgrades that the way there pays for. Nobody tells a newcomer of them before Gerkin has won.</summary>
    static readonly (double Stage, double Level)[] levels =
        [(1, 0), (4, 0), (5, 3), (10, 4.5), (20, 7.5), (40, 15), (80, 31), (100, 43), (160, 68), (200, 92), (240, 113), (280, 131), (320, 147), (360, 161), (400, 172)];

    /// <summary>
    /// Places on the road, and how many levels everything is worth that a player keeps who starts over, besides better minions and their skills:
    /// artefacts, help, traps and saved gold. It grows as evenly as players come by it: a stretch that asks for more holds everybody for weeks.
    /// </summary>
    static readonly (double Stage, double Levels)[] lasting = [(100, 0), (120, 8.5), (160, 17.5), (205, 20.5), (252, 27), (308, 35.5), (350, 41), (400, 46)];

    /// <summary>So many of these levels are help, traps and luck, which nobody has against a boss.</summary>
    const double Help = 15;

    /// <summary>Stages of an event, and at which level their enemies are a match: those of the last ones for nobody before the third month.</summary>
    static readonly (double Stage, double Level)[] eventLevels = [(1, 4), (5, 15), (10, 31), (15, 43), (20, 57), (25, 106), (30, 155), (35, 200), (40, 252)];

    /// <summary>Places on the road, and by how many levels speed lags behind there, or later runs ahead; it has a third of the others' at least.</summary>
    static readonly (double Stage, double Levels)[] speedLag = [(40, 10), (80, 4), (120, 4), (160, -4), (240, -8), (340, -14)];

    /// <summary>Places on the road, and how far on average the minions have evolved there, until there are veterans to ask.</summary>
    static readonly (double Stage, double Step)[] steps = [(1, 0), (25, 0), (50, 0.2), (80, 0.6), (120, 1)];

    /// <summary>Places on the road, and how many upgrades a win pays.</summary>
    static readonly (double Stage, double Upgrades)[] pay = [(1, 5), (5, 5), (20, 9), (40, 12), (80, 9), (100, 5), (105, 3.2), (155, 2.6), (175, 3.5), (205, 3.2), (255, 3.2), (305, 2.8), (355, 2.4), (400, 2)];

    /// <summary>Places on the road, and how many enemies a crowd makes.</summary>
    static readonly (double Stage, double Size)[] crowds = [(1, 2), (11, 3), (25, 5), (60, 8), (120, 10), (320, 15)];

    /// <summary>How sure the expected squad is of each of ten fights: an easy start, a friend in the way, a boss.</summary>
    static readonly double[] confidence = [0.95, 0.95, 0.9, 0.85, 0.65, 0.95, 0.85, 0.75, 0.75, 0.5];

    /// <summary>
    /// Places on the road, and how much is left of these differences. Later on a fight that is much harder than the others would stop
    /// everybody for days.
    /// </summary>
    static readonly (double Stage, double Part)[] hills = [(80, 1), (160, 0.5), (220, 0)];

    const double EvenConfidence = 0.7;

    /// <summary>How many times as strong so many levels make somebody.</summary>
    public static double GrowthOf(double levels) => Math.Pow(1.05, levels);

    public static double LevelsOf(double growth) => Math.Log(growth, 1.05);

    public static double LevelAt(double stage) => At(levels, stage);

    public static double LastingAt(double stage) => At(lasting, stage);

    public static double LevelWithoutHelp(double stage) => LevelAt(stage) - Math.Min(Help, LastingAt(stage));

    public static double StepAt(double stage) => At(steps, stage);

    public static int SpeedAt(double stage, int level) => Math.Max(level / 3, level - (int)At(speedLag, stage));

    public static double EventLevelAt(double stage) => At(eventLevels, stage);

    public static int CrowdAt(int stage) => (int)At(crowds, stage);

    /// <summary>Newcomers put their first squad anywhere on the field, and win all the same.</summary>
    public static double ConfidenceAt(int stage) => stage < 5 ? 0.98 : stage == 5 ? 0.87 : EvenConfidence + At(hills, stage) * (confidence[(stage - 1) % 10] - EvenConfidence);

    public long GoldAt(double stage) => Round(At(pay, stage) * PriceAt(LevelAt(stage)));

    /// <summary>Two digits that count, the rest is for accountants.</summary>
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
