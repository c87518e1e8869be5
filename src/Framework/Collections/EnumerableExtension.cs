namespace Brindlefog.Framework;

/// <summary>
/// What any sequence can be told to do. The game draws with <c>Random</c>, so that a saved seed brings the same again;
/// <see cref="ListExtensions.GetRandom"/> is for draws that must leave the shared numbers alone.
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

    /// <summary>One draw for each element, the smallest wins. Seeded results rely on the number of draws. Nothing, or 0, from an empty sequence.</summary>
    public static T? Random<T>(this IEnumerable<T> enumerable) =>
        enumerable.Select(element => (Element: element, Drawn: RandomGenerator.Shared.Value())).DefaultIfEmpty().MinBy(draw => draw.Drawn).Element;

    /// <summary>Splits the sequence wherever <paramref name="condition"/> fails between an element and the one before it.</summary>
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
