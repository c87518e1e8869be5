namespace Engine;

/// <summary>How far a part of the resting figure is moved from its joint, and its rotation in degrees.</summary>
readonly record struct RestPose(float X, float Y, float Rotation);
