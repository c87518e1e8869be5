namespace Brindlefog.Server;

/// <summary>
/// Computes the strength, wins and losses of the neighbours in one season of the arena. The same season always
/// gives the same results.
/// </summary>
sealed class ArenaSeason
{
    const int Leagues = 5;

    /// <summary>How far neighbours can overtake each other from one season to the next, as a fraction of all neighbours.</summary>
    const double Shuffling = 0.06;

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
    readonly double[] places;

    public ArenaSeason(DateTimeOffset start, int neighbours)
    {
        seed = (int)(start.ToUnixTimeSeconds() / 3600);
        var random = new Random(seed);
        var order = Enumerable.Range(0, neighbours).OrderBy(index => index + (random.NextDouble() * Shuffling * neighbours)).ToList();
        places = new double[neighbours];
        foreach (var (place, index) in order.Index())
            places[index] = (place + 0.5) / neighbours;
    }

    public int League(int neighbour) => (int)(places[neighbour] * Leagues);

    /// <summary>The upgrade level of the minions. Above the highest possible upgrade it includes the worth of their artefacts.</summary>
    /// <param name="progress">The elapsed fraction of the season, from 0 to 1.</param>
    public double Level(int neighbour, double progress)
    {
        var (league, place) = (League(neighbour), PlaceInLeague(neighbour));
        var climbed = league == Leagues - 1 ? Math.Pow(place, Steepness) : place;
        return (levels[league] + (climbed * (levels[league + 1] - levels[league]))) * (1 + (Growth * progress));
    }

    /// <summary>Strong neighbours fight more and win more. A player who comes three times a day and mostly wins is near the top.</summary>
    public (int Wins, int Losses) Fights(int neighbour, double progress)
    {
        var random = new Random(unchecked((seed * 7919) + neighbour));
        var place = PlaceInLeague(neighbour);
        var total = (int)(6 + (40 * place) + random.Next(12));
        // A random offset for each neighbour. Otherwise all would finish their last fight at the very end of the season.
        var fights = (int)((progress * total) + random.NextDouble());
        var wins = (int)(fights * (0.35 + (0.3 * place)));
        return (wins, fights - wins);
    }

    /// <summary>A seed for the part of a squad that changes with each season.</summary>
    public int SquadSeed(int neighbour) => unchecked((seed * 31) + neighbour);

    double PlaceInLeague(int neighbour) => (places[neighbour] * Leagues) - League(neighbour);
}
