namespace Brindlefog;

/// <summary>Three projectiles at once: one follows the nearest target, the others fly equally far to its left and right.</summary>
/// <param name="sides">How the two others move.</param>
public sealed class FanShotActionBehaviour(SkillSlot slot, ProjectileSettings settings, ProjectileSettings sides)
    : ProjectileActionBehaviour(slot, settings)
{
    /// <summary>The projectiles at the sides hit the units within this distance of their destination.</summary>
    const float TargetRadius = 1;

    const float SpreadInDegrees = 25;

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        var target = targets[0];
        var from = Source.Position;
        var offset = target.Position - from;
        Launch(Settings, from, target, _ => OnHitTarget(target, value, squad));
        LaunchSide(-SpreadInDegrees);
        LaunchSide(SpreadInDegrees);

        void LaunchSide(float degrees)
        {
            var angle = MathF.Atan2(offset.Y, offset.X) + float.DegreesToRadians(degrees);
            var destination = new Vector3(from.X + MathF.Cos(angle) * offset.Length(), from.Y + MathF.Sin(angle) * offset.Length(), 0);
            Launch(sides, from, destination, position => OnHitTargets(FindTargetsIn(squad, position, TargetRadius), position, value, squad));
        }
    }
}
