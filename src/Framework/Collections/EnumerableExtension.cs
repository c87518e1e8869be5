namespace Brindlefog.Framework;

/// <summary>
/// <c>Random</c> uses the generator that the whole game shares, so that a saved seed repeats the results. Draws that must not affect it
/// use <see cref="ListExtensions.GetRandom"/>.
/// </summary>
public static class EnumerableExtension
{
    public static void ForEach<T>(this IEnumerable<T> enumerable, Action<T>? action)
    {
        foreach (var element in enumerable)
            action?.Invoke(element);
    }

    public static void ForEach<T>(this IEnumerable<T> enumerable, Action<T, int>? action)
    {
        var index = 0;
        foreach (var element in enumerable)
            action?.Invoke(element, index++);
    }

    public static T Random<T>(this IReadOnlyList<T> list) => list[RandomGenerator.Shared.Range(0, list.Count)];

    /// <summary>
    /// Draws one number for each element and returns the element with the smallest. Keep the number of draws, because seeded results
    /// depend on it. Returns the default for an empty sequence.
    /// </summary>
    public static T? Random<T>(this IEnumerable<T> enumerable) =>
        enumerable.Select(element => (Element: element, Drawn: RandomGenerator.Shared.Value())).DefaultIfEmpty().MinBy(draw => draw.Drawn).Element;

    /// <summary>
    /// Splits the sequence wherever <paramref name="condition"/> is false for an element and the one after it. An empty sequence gives one
    /// empty list.
    /// </summary>
    public static IEnumerable<List<T>> GroupWhile<T>(this IEnumerable<T> seq, Func<T, T, bool> condition)
    {
        var group = new List<T>();
        foreach (var element in seq)
        {
            if (group.Count > 0 && !condition(group[^1], element))
            {
                yield return group;
                group = [];
            }
            group.Add(element);
        }
        yield return group;
    }
}
