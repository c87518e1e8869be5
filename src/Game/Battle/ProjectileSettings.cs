namespace Brindlefog;

/// <summary>How the projectiles of one skill fly.</summary>
/// <param name="Speed">Units a second along the straight line to the target.</param>
/// <param name="ArcHeight">Height of the arc of a shot over the full distance; 0 flies straight.</param>
/// <param name="MaxDistance">The range of the skill. Shorter shots fly lower arcs.</param>
/// <param name="IsHoming">Follows its target and hits that one; otherwise it flies to the place aimed at.</param>
public sealed record ProjectileSettings(float Speed, float ArcHeight, float MaxDistance, bool IsHoming, ProjectileType Type)
{
    /// <summary>The kind of skill that sends them: their arrival looks like it.</summary>
    public ActionType Skill { get; init; }
}
