namespace Engine;

/// <summary>The offset of a part from its pivot in the resting figure, and its rotation in degrees.</summary>
readonly record struct RestPose(float X, float Y, float Rotation);
