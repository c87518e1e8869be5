namespace Brindlefog.Guilds;

/// <summary>
/// What the neighbours are called, out of the names from which players choose. Whoever is new gets a name that none of them has.
/// </summary>
public static class NeighbourNames
{
    /// <summary>So many neighbours there are, unless a server is told otherwise.</summary>
    public const int Usual = 500;

    /// <summary>Where a neighbour's two names stand in their lists, which begin anew at their ends.</summary>
    public static (int First, int Second) Of(int index) => (index, (index * 7) + (index / 30));

    /// <summary>Places of names that are free, or of any where none are.</summary>
    public static (int First, int Second) FindFree(int firstNames, int secondNames, RandomGenerator chance)
    {
        var taken = Enumerable.Range(0, Usual).Select(Of).Select(name => (name.First % firstNames, name.Second % secondNames)).ToHashSet();
        var all = Enumerable.Range(0, firstNames).SelectMany(_ => Enumerable.Range(0, secondNames), (first, second) => (first, second)).ToList();
        var free = all.FindAll(name => !taken.Contains(name));
        var choice = free.Count > 0 ? free : all;
        return choice[chance.Range(0, choice.Count)];
    }
}
