using System.Diagnostics.CodeAnalysis;

namespace Brindlefog.Utilities;

/// <summary>
/// What lists can be told to do. Chance comes from a generator of their own; where the name says "Global" it is the one that
/// the whole game shares, whose numbers a saved seed brings back.
/// </summary>
public static class ListExtensions
{
    static readonly RandomGenerator randomGen = new(Random.Shared.Next());

    /// <summary>Also reaches what is added meanwhile.</summary>
    public static IList<T> ForEach<T>(this IList<T> list, Action<T, int> action)
    {
        for (var i = 0; i < list.Count; i++)
            action(list[i], i);
        return list;
    }

    /// <summary>Puts a new object in the place of each element.</summary>
    public static IList<T> Initialize<T>(this IList<T> list) where T : new() => list.Initialize(_ => new());

    /// <inheritdoc cref="Initialize{T}(IList{T})"/>
    public static IList<T> Initialize<T>(this IList<T> list, Func<int, T> assignment)
    {
        for (var i = 0; i < list.Count; i++)
            list[i] = assignment(i);
        return list;
    }

    public static IList<T>? NullIfEmpty<T>(this IList<T>? list) => list is { Count: > 0 } ? list : null;

    /// <exception cref="ArgumentOutOfRangeException">There is nothing to choose from.</exception>
    public static T GetRandom<T>(this IEnumerable<T> sequence)
    {
        var list = sequence as IList<T> ?? [.. sequence];
        return list[randomGen.Range(0, list.Count)];
    }

    /// <param name="sequence">To choose from.</param>
    /// <param name="missing">The answer where there is nothing to choose from.</param>
    [return: NotNullIfNotNull(nameof(missing))]
    public static T? GetRandomOrDefault<T>(this IEnumerable<T> sequence, T? missing = default)
    {
        var list = sequence as IList<T> ?? [.. sequence];
        return list.Count > 0 ? list.GetRandom() : missing;
    }

    public static T? GetRandomOrNull<T>(this IEnumerable<T> sequence) where T : class => sequence.GetRandomOrDefault();

    public static void Shuffle<T>(this IList<T> list) => Shuffle(list, randomGen);

    public static void ShuffleGlobal<T>(this IList<T> list) => Shuffle(list, RandomGenerator.Shared);

    public static void Shuffle<T>(this IList<T> list, RandomGenerator chance)
    {
        for (var left = list.Count; left > 1;)
        {
            var drawn = chance.Range(0, left--);
            (list[left], list[drawn]) = (list[drawn], list[left]);
        }
    }

    /// <summary>A shuffled copy.</summary>
    public static List<T> ShuffledGlobal<T>(this IEnumerable<T> sequence)
    {
        List<T> copy = [.. sequence];
        copy.ShuffleGlobal();
        return copy;
    }
}
