namespace Brindlefog;

/// <summary>Lets the player cheer on a unit by clicking near it. It only receives clicks that nothing else takes.</summary>
sealed class CheeringManager : Node
{
    const float EffectTime = 2;

    /// <summary>In percent.</summary>
    const float EffectStrength = 10;

    const float MaxClickRange = 1;

    /// <param name="position">In world coordinates.</param>
    /// <returns>The unit that is cheered on; null if there is none nearby, or if all of them are already cheered on.</returns>
    public MonoAvatar? Cheer(Vector2 position)
    {
        var world = (BattleWorld)Parent!;
        MonoAvatar? nearest = null;
        var nearestSquared = MaxClickRange * MaxClickRange;
        foreach (var unit in world.AllUnits)
        {
            // Players click on the body, not on the feet.
            var squaredDistance = Math.Min(
                Vector2.DistanceSquared(unit.Position, position),
                Vector2.DistanceSquared(unit.Position + new Vector2(0, unit.Middle / WorldCanvas.UnitsPerWorldUnit), position));
            if (!unit.Source.IsPlayer || unit.Source.IsDead || squaredDistance > nearestSquared || IsCheered(unit.Source))
                continue;
            (nearestSquared, nearest) = (squaredDistance, unit);
        }
        if (nearest is null)
            return null;
        nearest.Source.ApplyEffect(Effect.Create(EffectType.Cheering, EffectTime, EffectStrength, source: null));
        world.PlaySound("Cheer", nearest.Position);
        return nearest;
    }

    public override bool Contains(Vector2 canvasPoint) => ((BattleWorld)Parent!).CanCheer;

    protected override void OnCreated() => Pointer.Down = pressed => Cheer(((BattleWorld)Parent!).CanvasToWorld(pressed.Position));

    static bool IsCheered(ISquadMember unit)
    {
        for (var i = 0; i < unit.Effects.Count; i++)
            if (unit.Effects[i].Type == EffectType.Cheering && !unit.Effects[i].IsExpired)
                return true;
        return false;
    }
}
