namespace Brindlefog.Server;

/// <summary>
/// Computes the strength, wins and losses of the neighbours in one season of the arena. The same season always
/// gives the same results. The index of a neighbour counts from 0, and a higher one mostly means a stronger neighbour.
/// </summary>
sealed class ArenaSeason
{
    const int Leagues = 5;

    /// <summary>How far neighbours can overtake each other from one season to the next, as a fraction of all neighbours.</summary>
    const double MaxOvertaking = 0.06;

    /// <summary>How much stronger everybody becomes during a season, as a fraction.</summary>
    const double Growth = 0.06;

    /// <summary>
    /// The exponent of the levels in the highest league. Most players there have just arrived, and only the top few have
    /// collected artefacts for months.
    /// </summary>
    const double Steepness = 12;

    /// <summary>The level of the minions at the start of each league, and at the end of the highest one.</summary>
    static readonly double[] levels = [45, 86, 128, 146, 168, 238];

    readonly int seed;

    /// <summary>From 0 for the weakest neighbour to 1 for the strongest.</summary>
    readonly double[] strengths;

    public ArenaSeason(DateTimeOffset start, int neighbours)
    {
        seed = (int)(start.ToUnixTimeSeconds() / 3600);
        var random = new Random(seed);
        var order = Enumerable.Range(0, neighbours).OrderBy(index => index + (random.NextDouble() * MaxOvertaking * neighbours)).ToList();
        strengths = new double[neighbours];
        foreach (var (rank, index) in order.Index())
            strengths[index] = (rank + 0.5) / neighbours;
    }

    public int League(int index) => (int)(strengths[index] * Leagues);

    /// <summary>The upgrade level of the minions. Above the highest possible upgrade it includes the worth of their artefacts.</summary>
    /// <param name="progress">The elapsed fraction of the season, from 0 to 1.</param>
    public double Level(int index, double progress)
    {
        var (league, strength) = (League(index), GetStrengthInLeague(index));
        var fraction = league == Leagues - 1 ? Math.Pow(strength, Steepness) : strength;
        return (levels[league] + (fraction * (levels[league + 1] - levels[league]))) * (1 + (Growth * progress));
    }

    /// <summary>Strong neighbours fight more and win more. A player who comes three times a day and mostly wins is near the top.</summary>
    public (int Wins, int Losses) Fights(int index, double progress)
    {
        var random = new Random(unchecked((seed * 7919) + index));
        var strength = GetStrengthInLeague(index);
        var total = (int)(6 + (40 * strength) + random.Next(12));
        // A random offset for each neighbour. Otherwise all would finish their last fight at the very end of the season.
        var fights = (int)((progress * total) + random.NextDouble());
        var wins = (int)(fights * (0.35 + (0.3 * strength)));
        return (wins, fights - wins);
    }

    /// <summary>A seed for the part of a squad that changes with each season.</summary>
    public int SquadSeed(int index) => unchecked((seed * 31) + index);

    /// <summary>From 0 for the weakest neighbour of the league to 1 for the strongest.</summary>
    double GetStrengthInLeague(int index) => (strengths[index] * Leagues) - League(index);
}
