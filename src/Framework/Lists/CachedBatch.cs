namespace Brindlefog.Framework;

/// <summary>A loaded range of elements.</summary>
sealed class CachedBatch<T>(int startIndex, IReadOnlyList<T> data)
{
    public IReadOnlyList<T> Data => data;

    public bool Contains(int index) => index >= startIndex && index < startIndex + data.Count;

    /// <summary>Null for an index outside of the range: the server may have sent fewer elements than requested.</summary>
    public T? GetElementAtIndex(int index) => Contains(index) ? data[index - startIndex] : default;
}
