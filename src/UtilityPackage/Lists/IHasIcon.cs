namespace Brindlefog.Utilities;

/// <summary>Has an icon that is a part of a larger drawing.</summary>
public interface IHasIcon
{
    /// <summary>Name of the drawing, as for <see cref="Pictures.Get"/>.</summary>
    string? SpriteSheetName { get; set; }

    /// <summary>Name of the part.</summary>
    string? IconName { get; set; }
}
