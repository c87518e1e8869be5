namespace Brindlefog;

/// <param name="Radius">The distance up to which it notices others.</param>
/// <param name="SeparationFactor">How much it avoids close neighbours.</param>
/// <param name="CohesionFactor">How much it stays among the others.</param>
/// <param name="AlignmentFactor">How much it moves in the direction of the others.</param>
/// <param name="AvoidanceFactor">How much it avoids obstacles. Not used yet.</param>
/// <param name="MaxAcceleration">The largest change of velocity in one update.</param>
public sealed record SwarmObjectOptions(
    float Radius = 5, float SeparationFactor = 1, float CohesionFactor = 1, float AlignmentFactor = 1, float AvoidanceFactor = 1,
    float MaxSpeed = 1, float MaxAcceleration = .05f);
