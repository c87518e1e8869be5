namespace Brindlefog.Framework;

/// <summary>
/// An entry of a list. It shows one item, and later perhaps another one. All views are such entries; a plain node can be one for a plain
/// record.
/// </summary>
public interface IDynamicScrollListEntry<in T>
{
    void Setup(T item);
}
