namespace Brindlefog.Utilities;

/// <summary>Has a picture in a drawing that holds several.</summary>
public interface IHasIcon
{
    /// <summary>The drawing, as the engine's pictures are named.</summary>
    string? SpriteSheetName { get; set; }

    /// <summary>The part of it.</summary>
    string? IconName { get; set; }
}
