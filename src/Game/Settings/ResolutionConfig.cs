/*
 * Describes a screen size that Settings filters, sorts and matches to the window. Equality and
 * hash code both use only width and height, so 800x600 at 60 equals 800x600 at 75.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The refresh rate is ignored when comparing, because the display decides it.</summary>
public sealed class ResolutionConfig(int width = 0, int height = 0, int refreshRate = 60) : IEquatable<ResolutionConfig>
{
    [JsonPropertyName("width")]
    public int Width { get; private set; } = width;

    [JsonPropertyName("height")]
    public int Height { get; private set; } = height;

    [JsonPropertyName("refreshRate")]
    public int RefreshRate { get; private set; } = refreshRate;

    /// <summary>
    /// Both directions must fit, and equal sizes do: 800x600 fits into 800x600, but not into
    /// 1000x599.
    /// </summary>
    public bool FitsInto(int width, int height) => Width <= width && Height <= height;

    public bool Equals(ResolutionConfig? other) => other is not null && (Width, Height) == (other.Width, other.Height);

    public override bool Equals(object? obj) => Equals(obj as ResolutionConfig);

    public override int GetHashCode() => HashCode.Combine(Width, Height);
}
