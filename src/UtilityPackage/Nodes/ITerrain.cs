namespace Brindlefog.Utilities;

/// <summary>Uneven ground.</summary>
public interface ITerrain
{
    Vector2 Position { get; }

    /// <summary>Height of the ground at a point, relative to <see cref="Position"/>.</summary>
    float SampleHeight(Vector2 point);
}
