namespace Brindlefog.Framework;

/// <summary>One loaded run of elements.</summary>
sealed class CachedBatch<T>(int startIndex, IReadOnlyList<T> data)
{
    public IReadOnlyList<T> Data => data;

    public bool Contains(int index) => index >= startIndex && index < startIndex + data.Count;

    /// <summary>Nothing where the run turned out shorter than it was asked for.</summary>
    public T? GetElementAtIndex(int index) => Contains(index) ? data[index - startIndex] : default;
}
