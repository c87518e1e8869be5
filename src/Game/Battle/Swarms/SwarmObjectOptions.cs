namespace Brindlefog;

/// <param name="Radius">How far a member sees.</param>
/// <param name="SeparationFactor">How much it wants room around itself.</param>
/// <param name="CohesionFactor">How much it wants to be among the others.</param>
/// <param name="AlignmentFactor">How much it goes where they go.</param>
/// <param name="AvoidanceFactor">How much it shuns what stands in its way. Nothing does yet.</param>
public sealed record SwarmObjectOptions(
    float Radius = 5, float SeparationFactor = 1, float CohesionFactor = 1, float AlignmentFactor = 1, float AvoidanceFactor = 1,
    float MaxSpeed = 1, float MaxAcceleration = .05f);
