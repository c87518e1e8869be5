namespace Brindlefog.Utilities;

/// <summary>Ground that goes up and down.</summary>
public interface ITerrain
{
    Vector2 Position { get; }

    /// <summary>How high it is above its position, below or above a point.</summary>
    float SampleHeight(Vector2 point);
}
