namespace Engine;

/// <summary>Where a part stands in the resting figure, added to its pivot.</summary>
readonly record struct Rest(float X, float Y, float Rotation);
