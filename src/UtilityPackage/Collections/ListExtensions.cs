using System.Diagnostics.CodeAnalysis;

namespace Brindlefog.Utilities;

/// <summary>
/// Random methods use a generator of their own. Those with "Global" in their name use the one that the whole game shares, so that a saved
/// seed repeats their results.
/// </summary>
public static class ListExtensions
{
    static readonly RandomGenerator ownRandom = new(Random.Shared.Next());

    /// <summary>Also visits elements that are added meanwhile.</summary>
    public static IList<T> ForEach<T>(this IList<T> list, Action<T, int> action)
    {
        for (var i = 0; i < list.Count; i++)
            action(list[i], i);
        return list;
    }

    /// <summary>Replaces each element with a new object.</summary>
    public static IList<T> Initialize<T>(this IList<T> list) where T : new() => list.Initialize(_ => new());

    /// <inheritdoc cref="Initialize{T}(IList{T})"/>
    public static IList<T> Initialize<T>(this IList<T> list, Func<int, T> createElement)
    {
        for (var i = 0; i < list.Count; i++)
            list[i] = createElement(i);
        return list;
    }

    public static IList<T>? NullIfEmpty<T>(this IList<T>? list) => list is { Count: > 0 } ? list : null;

    /// <exception cref="ArgumentOutOfRangeException">The sequence is empty.</exception>
    public static T GetRandom<T>(this IEnumerable<T> sequence)
    {
        var list = sequence as IList<T> ?? [.. sequence];
        return list[ownRandom.Range(0, list.Count)];
    }

    /// <param name="missing">Returned if the sequence is empty.</param>
    [return: NotNullIfNotNull(nameof(missing))]
    public static T? GetRandomOrDefault<T>(this IEnumerable<T> sequence, T? missing = default)
    {
        var list = sequence as IList<T> ?? [.. sequence];
        return list.Count > 0 ? list.GetRandom() : missing;
    }

    public static T? GetRandomOrNull<T>(this IEnumerable<T> sequence) where T : class => sequence.GetRandomOrDefault();

    public static void Shuffle<T>(this IList<T> list) => Shuffle(list, ownRandom);

    public static void ShuffleGlobal<T>(this IList<T> list) => Shuffle(list, RandomGenerator.Shared);

    public static void Shuffle<T>(this IList<T> list, RandomGenerator random)
    {
        for (var remaining = list.Count; remaining > 1;)
        {
            var drawn = random.Range(0, remaining--);
            (list[remaining], list[drawn]) = (list[drawn], list[remaining]);
        }
    }

    /// <summary>Returns a shuffled copy.</summary>
    public static List<T> ShuffledGlobal<T>(this IEnumerable<T> sequence)
    {
        List<T> copy = [.. sequence];
        copy.ShuffleGlobal();
        return copy;
    }
}
