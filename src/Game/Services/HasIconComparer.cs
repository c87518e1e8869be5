/*
 * Treats two items as equal when both icon name and sprite sheet name match, and hashes the same
 * pair so that sets and dictionaries agree.
 */
namespace Brindlefog;

public interface IHasName
{
    string Name { get; }
}

/// <summary>Items with the same picture are equal.</summary>
public sealed class HasIconComparer : IEqualityComparer<IHasIcon>
{
    public bool Equals(IHasIcon? x, IHasIcon? y) =>
        x is null || y is null ? x == y : x.IconName == y.IconName && x.SpriteSheetName == y.SpriteSheetName;

    public int GetHashCode(IHasIcon obj) => HashCode.Combine(obj.IconName, obj.SpriteSheetName);
}
