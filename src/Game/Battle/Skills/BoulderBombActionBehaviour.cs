namespace Brindlefog;

/// <summary>
/// Explodes on arrival and hits all units there. Shards fly on from the nearest one, each with an equal part of the strength.
/// The skill's area is used as the radius of the explosion, the number of shards and their range.
/// </summary>
/// <param name="shards">How the shards move.</param>
public sealed class BoulderBombActionBehaviour(SkillSlot slot, ProjectileSettings settings, ProjectileSettings shards)
    : ProjectileActionBehaviour(slot, settings)
{
    /// <summary>A shard hits the nearest unit within this distance of its destination.</summary>
    const float TargetRadius = 1;

    protected override void OnHitTargets(IReadOnlyList<IBattleTarget> units, Vector3 position, float value, ISquad squad)
    {
        if (units.Count == 0)
            return;
        var origin = units[0];
        base.OnHitTargets(units, position, value, squad);

        var count = (int)Area;
        var firstAngle = Source.Ground.Random.Range(0, 360);
        for (var i = 0; i < count; i++)
        {
            var angle = float.DegreesToRadians(firstAngle + 360f / count * i);
            var destination = new Vector3(position.X + MathF.Cos(angle) * Area, position.Y + MathF.Sin(angle) * Area, 0);
            Launch(shards, origin.Position, destination, landing => HitNearest(landing, value / count, squad));
        }
    }

    void HitNearest(Vector3 landing, float value, ISquad squad)
    {
        if (FindTargetsIn(squad, landing, TargetRadius) is [var target, ..])
            OnHitTarget(target, value, squad);
    }
}
