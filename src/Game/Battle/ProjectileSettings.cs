namespace Brindlefog;

/// <summary>How the projectiles of a skill move.</summary>
/// <param name="Speed">World units per second along the straight line to the target.</param>
/// <param name="ArcHeight">The height of the arc at <see cref="MaxDistance"/>; 0 for a straight line.</param>
/// <param name="MaxDistance">The range of the skill. Shorter shots have lower arcs.</param>
/// <param name="IsHoming">
/// Follows its target and hits only that one. Otherwise the projectile flies to the position it was aimed at.
/// </param>
public sealed record ProjectileSettings(float Speed, float ArcHeight, float MaxDistance, bool IsHoming, ProjectileType Type)
{
    /// <summary>The skill that launches the projectile. It determines how the impact looks.</summary>
    public ActionType Skill { get; init; }
}
