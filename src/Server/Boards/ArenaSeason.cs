namespace Brindlefog.Server;

/// <summary>
/// How the neighbours do in one season of the arena: who is strong this time, how often each fights, and what comes of it. It is the
/// same whenever somebody asks.
/// </summary>
sealed class ArenaSeason
{
    const int Leagues = 5;

    /// <summary>How far somebody may get ahead of others from one season to the next, as a part of all.</summary>
    const double Shuffling = 0.06;

    /// <summary>By how much everybody is stronger at the end.</summary>
    const double Growth = 0.06;

    /// <summary>
    /// Nobody leaves the highest league upwards: most there have just come, and only the few before them have collected artefacts for months.
    /// </summary>
    const double Steepness = 12;

    /// <summary>At which level minions are where a league begins, and where the highest one ends.</summary>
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

    /// <summary>As many upgrades as the minions have, or are worth with their artefacts once no more are to be had.</summary>
    /// <param name="progress">The part of the season that is over.</param>
    public double Level(int neighbour, double progress)
    {
        var (league, place) = (League(neighbour), PlaceInLeague(neighbour));
        var climbed = league == Leagues - 1 ? Math.Pow(place, Steepness) : place;
        return (levels[league] + (climbed * (levels[league + 1] - levels[league]))) * (1 + (Growth * progress));
    }

    /// <summary>
    /// The strong ones fight more often, and win more often. Whoever comes by three times a day and wins most fights is among the first.
    /// </summary>
    public (int Wins, int Losses) Fights(int neighbour, double progress)
    {
        var random = new Random(unchecked((seed * 7919) + neighbour));
        var place = PlaceInLeague(neighbour);
        var total = (int)(6 + (40 * place) + random.Next(12));
        // Each has a beat of his own: nobody's place changes in the last moment.
        var fights = (int)((progress * total) + random.NextDouble());
        var wins = (int)(fights * (0.35 + (0.3 * place)));
        return (wins, fights - wins);
    }

    /// <summary>Who has changed something since the last season has another number.</summary>
    public int Fashion(int neighbour) => unchecked((seed * 31) + neighbour);

    double PlaceInLeague(int neighbour) => (places[neighbour] * Leagues) - League(neighbour);
}
