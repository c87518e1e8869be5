namespace Brindlefog.Framework;

/// <summary>
/// What one entry of a list can do: show an item, and later another one. Every view shows its view model; a plain node may
/// show a plain record.
/// </summary>
public interface IDynamicScrollListEntry<in T>
{
    void Setup(T item);
}
