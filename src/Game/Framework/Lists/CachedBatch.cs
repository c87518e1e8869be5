/*
 * Maps positions in the whole list to one loaded run, which begins at startIndex.
 */
namespace Brindlefog.Framework.Lists;

/// <summary>One loaded run of elements.</summary>
sealed class CachedBatch<T>(int startIndex, IReadOnlyList<T> data)
{
    public IReadOnlyList<T> Data => data;

    public bool Contains(int index) => index >= startIndex && index < startIndex + data.Count;

    /// <summary>
    /// Clamps rather than fails: with a start of 20 and 10 elements, index 35 gives the last one.
    /// Ask Contains first where the exact element matters.
    /// </summary>
    public T? GetElementAtIndex(int index) =>
        data.Count == 0 ? default : data[Math.Clamp(index - startIndex, 0, data.Count - 1)];
}
