namespace Brindlefog.Guilds;

/// <summary>
/// The names of the neighbours, the players that the server simulates. They come from the same lists as players' names, and new
/// players get a name that no neighbour has.
/// </summary>
public static class NeighbourNames
{
    /// <summary>The default number of neighbours.</summary>
    public const int DefaultCount = 500;

    /// <summary>Indices into the two lists of names. Take them modulo the length of the list.</summary>
    /// <remarks>After each round through the 30 first names, the second names shift by one. So the first 900 names are all different.</remarks>
    public static (int First, int Second) Of(int index) => (index, (index * 7) + (index / 30));

    /// <summary>Indices of a random name that none of the first <see cref="DefaultCount"/> neighbours has, or of any name if all are taken.</summary>
    public static (int First, int Second) FindFree(int firstNameCount, int secondNameCount, RandomGenerator random)
    {
        var takenNames = Enumerable.Range(0, DefaultCount).Select(Of).Select(name => (name.First % firstNameCount, name.Second % secondNameCount)).ToHashSet();
        var all = Enumerable.Range(0, firstNameCount).SelectMany(_ => Enumerable.Range(0, secondNameCount), (first, second) => (first, second)).ToList();
        var freeNames = all.FindAll(name => !takenNames.Contains(name));
        var candidates = freeNames.Count > 0 ? freeNames : all;
        return candidates[random.Range(0, candidates.Count)];
    }
}
