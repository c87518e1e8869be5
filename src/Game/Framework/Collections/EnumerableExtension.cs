using Engine.Chance;

namespace Brindlefog.Framework.Collections;

public static class EnumerableExtension
{
    public static T Random<T>(this IReadOnlyList<T> list) => list[RandomGenerator.Shared.Range(0, list.Count)];

    /// <summary>One draw for each element, the smallest wins. Seeded results rely on the number of draws.</summary>
    public static T? Random<T>(this IEnumerable<T> enumerable) where T : class => enumerable.MinBy(_ => RandomGenerator.Shared.Value());
}
