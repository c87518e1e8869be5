namespace Brindlefog;

/// <summary>Three projectiles at once: one follows the nearest target, the others fly equally far to its left and right.</summary>
/// <param name="sides">How the two others move.</param>
public sealed class FanShotActionBehaviour(SkillSlot slot, ProjectileSettings settings, ProjectileSettings sides)
    : ProjectileActionBehaviour(slot, settings)
{
    const float TargetRadius = 1;

    const float SpreadInDegrees = 25;

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        var target = targets[0];
        var from = Source.Position;
        var way = target.Position - from;
        Launch(Settings, from, target, _ => OnHitTarget(target, value, squad));
        LaunchSide(-SpreadInDegrees);
        LaunchSide(SpreadInDegrees);

        void LaunchSide(float degrees)
        {
            var angle = MathF.Atan2(way.Y, way.X) + float.DegreesToRadians(degrees);
            var end = new Vector3(from.X + MathF.Cos(angle) * way.Length(), from.Y + MathF.Sin(angle) * way.Length(), 0);
            Launch(sides, from, end, place => OnHitTargets(FindTargetsIn(squad, place, TargetRadius), place, value, squad));
        }
    }
}
