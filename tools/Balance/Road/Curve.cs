namespace Brindlefog.Balance;

/// <summary>
/// The pace of the main road: whom it expects at a stage, how sure that squad may be of its win, and what the win pays. Tune here,
/// write the raids anew, and look at the course of a player.
/// </summary>
sealed class Curve(AvatarsConfig minions)
{
    /// <summary>Places on the road, and at which level of their upgrades players get there. Nobody tells a newcomer of them before Gerkin has won.</summary>
    static readonly (double Stage, double Level)[] levels =
        [(1, 0), (4, 0), (5, 3), (10, 4.5), (20, 7.5), (40, 15), (80, 31), (100, 43), (120, 52), (160, 71), (200, 98), (240, 124), (280, 148), (320, 169), (360, 187), (400, 200)];

    /// <summary>Places on the road, and by how many levels speed lags behind there; it has a third of the others' at least.</summary>
    static readonly (double Stage, double Levels)[] speedLag = [(40, 10), (80, 4)];

    /// <summary>Places on the road, and how far on average the minions have evolved there.</summary>
    static readonly (double Stage, double Step)[] steps = [(1, 0), (25, 0), (50, 0.2), (80, 0.6), (120, 1), (160, 1.1), (180, 1.4), (220, 2)];

    /// <summary>Places on the road, and the level of the skills that came with evolutions.</summary>
    static readonly (double Stage, double Level)[] skills = [(160, 0), (200, 1.5), (240, 5), (260, 7), (280, 11), (300, 14), (320, 19), (340, 20)];

    /// <summary>Places on the road, and by how many percent artefacts make everything better.</summary>
    static readonly (double Stage, double Percent)[] artefacts = [(100, 0), (160, 12), (200, 25), (240, 45), (280, 70), (320, 105), (360, 140), (400, 170)];

    /// <summary>Places on the road, and how many upgrades a win pays.</summary>
    static readonly (double Stage, double Upgrades)[] pay = [(1, 5), (5, 5), (20, 9), (40, 12), (80, 9), (100, 5), (130, 2), (160, 0.8), (220, 0.2), (280, 0.15), (300, 0.13), (340, 0.16), (360, 0.18), (380, 0.22), (400, 0.3)];

    /// <summary>Places on the road, and how many enemies a crowd makes.</summary>
    static readonly (double Stage, double Size)[] crowds = [(1, 2), (11, 3), (25, 5), (60, 8), (120, 10), (320, 15)];

    /// <summary>How sure the expected squad is of each of ten fights: an easy start, a friend in the way, a boss.</summary>
    static readonly double[] confidence = [0.95, 0.95, 0.9, 0.85, 0.65, 0.95, 0.85, 0.75, 0.75, 0.5];

    /// <summary>
    /// Places on the road, and how much is left of these differences. Later on a level takes an hour, and one fight harder than the
    /// others would stop everybody for days.
    /// </summary>
    static readonly (double Stage, double Part)[] hills = [(80, 1), (160, 0.5), (240, 0.25)];

    const double EvenConfidence = 0.85;

    /// <summary>
    /// Places on the road, and how many levels more a win takes: later on players grow between two wins, and take the help that is offered
    /// before a fight.
    /// </summary>
    static readonly (double Stage, double Levels)[] hardship = [(180, 0), (260, 18), (300, 31), (320, 42), (340, 51), (360, 60), (380, 70), (400, 86)];

    /// <summary>How many times as strong so many levels make somebody.</summary>
    public static double GrowthOf(double levels) => Math.Pow(1.05, levels);

    public static double LevelAt(double stage) => At(levels, stage);

    public static double StepAt(double stage) => At(steps, stage);

    public static int SpeedAt(double stage, int level) => Math.Max(level / 3, level - (int)At(speedLag, stage));

    public static double SkillsAt(double stage) => At(skills, stage);

    public static int ArtefactsAt(double stage) => (int)At(artefacts, stage);

    public static double HardshipAt(double stage) => At(hardship, stage);

    public static int CrowdAt(int stage) => (int)At(crowds, stage);

    /// <summary>Newcomers put their first squad anywhere on the field, and win all the same.</summary>
    public static double ConfidenceAt(int stage) => stage < 5 ? 0.98 : stage == 5 ? 0.9 : EvenConfidence + At(hills, stage) * (confidence[(stage - 1) % 10] - EvenConfidence);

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
