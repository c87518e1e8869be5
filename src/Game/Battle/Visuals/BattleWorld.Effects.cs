namespace Brindlefog;

/// <summary>Visual effects, sounds, and the space between figures.</summary>
public sealed partial class BattleWorld
{
    /// <summary>Two figures that are closer than this, horizontally and in depth, hide each other.</summary>
    static readonly Vector2 allySpacing = new(1.9f, 1.65f), enemySpacing = new(2.2f, 1.35f);

    const float MaxSeparation = 3;

    /// <summary>The difference between the distances that figures keep from a boss.</summary>
    const float BossDistanceStep = .24f;

    static readonly Spark criticalHit = new("crit", "star", "#ffffff");

    readonly Stack<MonoAvatar.VisibleEffect> effectPool = [];

    /// <summary>Shakes the picture for a moment.</summary>
    internal void Shake(float units) => shakeStrength = Math.Max(shakeStrength, units);

    /// <summary>Plays a sound at a position: quieter and from the side if that is far from the middle.</summary>
    internal void PlaySound(string? name, Vector2 position)
    {
        if (name is null)
            return;
        var side = Math.Clamp(position.X / Battleground.Right, -1, 1);
        Sounds.Play(name, 1 - .45f * Math.Abs(side), side * .6f);
    }

    /// <summary>Plays an effect at a position.</summary>
    internal void Play(Spark spark, Vector2 position, bool mirrored = false)
    {
        // Dust must not cover the units either.
        var layer = spark.IsOnGround || spark.Movement == "walk_dust" ? GroundEffects : AirEffects;
        layer.Play(spark, position, mirrored: mirrored);
    }

    /// <summary>Plays an effect at a unit: below it, around it or above its head.</summary>
    internal void Play(Spark spark, MonoAvatar unit, bool? mirrored = null)
    {
        if (spark.IsOnGround)
            GroundEffects.Play(spark, unit.Position);
        else if (spark.IsOverHead)
            AirEffects.Play(spark, unit.Position, unit.Top);
        else
            AirEffects.Play(spark, unit.Position, unit.Middle, mirrored ?? unit.Source.LookDirection < 0);
    }

    /// <summary>Shows what a skill does to a target. After a heavy attack both figures pause for a moment.</summary>
    internal void ShowHit(SkillLook look, MonoAvatar attacker, MonoAvatar target)
    {
        var isAttack = attacker != target && attacker.Source.IsPlayer != target.Source.IsPlayer;
        if (isAttack)
            attacker.Lunge(target.Position);
        if (target.DodgedThisFrame)
            return;
        if (isAttack)
            PlayHitEffects(look, target, attacker.Position);
        else
            foreach (var spark in look.HitSparks)
                Play(spark, target, attacker.Source.LookDirection < 0);
        PlaySound(look.Lands, target.Position);
        if (!isAttack)
            return;
        target.Recoil(attacker.Position);
        if (attacker.IsBoss)
            Shake(6);
        if (target.WasHitHardThisFrame)
            attacker.Freeze(.08f);
    }

    internal void ShowTrapHit(SkillLook look, MonoTrap trap, MonoAvatar target)
    {
        if (target.DodgedThisFrame)
            return;
        PlayHitEffects(look, target, trap.Position);
        PlaySound(look.Lands, target.Position);
        target.Recoil(trap.Position);
    }

    /// <summary>Shows the impact of a projectile, unless it missed.</summary>
    /// <param name="mirrored">Whether the projectile flew to the left.</param>
    internal void ShowArrival(SkillLook look, Vector2 position, bool mirrored)
    {
        const float maxSquaredDistance = 1.5f;
        var feet = position - new Vector2(0, FlightHeight);
        var (size, isHit, isMiss) = (1f, false, false);
        foreach (var unit in units)
        {
            if (Vector2.DistanceSquared(unit.Position, feet) >= maxSquaredDistance)
                continue;
            isMiss |= unit.DodgedThisFrame;
            if (!unit.WasHitThisFrame)
                continue;
            (size, isHit) = (unit.HitEffectScale, true);
            var from = unit.Position + new Vector2(mirrored ? 1 : -1, 0);
            unit.Recoil(from);
            if (unit.WasCritThisFrame)
                AirEffects.Play(criticalHit, unit.GetContactPoint(from), unit.Middle, size: size);
        }
        if (isMiss && !isHit)
            return;
        foreach (var spark in look.HitSparks)
        {
            if (spark.IsOnGround)
                GroundEffects.Play(spark, feet);
            else
                AirEffects.Play(spark, position, mirrored: mirrored, size: size);
        }
        PlaySound(look.Lands, position);
    }

    /// <summary>Plays the effects of an attack on the side that was hit, small enough to leave the target visible.</summary>
    void PlayHitEffects(SkillLook look, MonoAvatar target, Vector2 from)
    {
        var side = target.GetContactPoint(from);
        foreach (var spark in look.HitSparks)
        {
            if (spark.IsOnGround || spark.IsOverHead)
                Play(spark, target);
            else
                AirEffects.Play(spark, side, target.Middle, from.X > target.Position.X, target.HitEffectScale);
        }
        if (target.WasCritThisFrame)
            AirEffects.Play(criticalHit, side, target.Middle, size: target.HitEffectScale);
    }

    /// <summary>The unit that a projectile to this position will hit; null for none.</summary>
    internal MonoAvatar? FindUnitAt(Vector3 position)
    {
        const float maxSquaredDistance = .2f;
        foreach (var unit in units)
            if (Vector3.DistanceSquared(unit.Source.Position, position) < maxSquaredDistance)
                return unit;
        return null;
    }

    internal void ScatterParts(MonoAvatar unit) => Debris.Scatter(unit.FigureName, unit.Position, Random);

    internal SparkLayer.PlayingEffect? PlayAura(EffectLook look, MonoAvatar unit) =>
        look.Spark is { } aura ? AirEffects.Play(aura, unit.Position, unit.Middle) : null;

    internal MonoAvatar.VisibleEffect RentVisibleEffect() => effectPool.TryPop(out var effect) ? effect : new();

    internal void Return(MonoAvatar.VisibleEffect effect) => effectPool.Push(effect);

    /// <summary>Renders everything in advance that a skill shows.</summary>
    internal void Prepare(SkillLook look, float scale)
    {
        Prepare(look.Sigil, scale);
        foreach (var spark in look.CastSparks)
            Prepare(spark, scale);
        foreach (var spark in look.HitSparks)
            Prepare(spark, scale);
    }

    internal void Prepare(Spark spark, float scale) => (spark.IsOnGround ? GroundEffects : AirEffects).Prepare(spark, scale);

    /// <summary>
    /// Moves figures apart that would hide each other, because in a fight all units run to the same few enemies. The units
    /// themselves don't move. Allies move apart in depth, enemies stand face to face.
    /// </summary>
    void SeparateFigures(float seconds)
    {
        var decay = MathF.Exp((IsFighting ? -.3f : -6) * seconds);
        foreach (var unit in units)
            // A boss always keeps its offset.
            if (!unit.IsBoss)
                unit.SeparationOffset *= decay;
        if (!IsFighting)
            return;
        for (var i = 0; i < units.Count; i++)
        {
            var figure = units[i];
            if (figure.Source.IsDead)
                continue;
            if (figure.Footprint is { } footprint)
            {
                ArrangeAroundBoss(figure, footprint, seconds);
                continue;
            }
            for (var j = i + 1; j < units.Count; j++)
            {
                var other = units[j];
                if (other.Source.IsDead || other.IsBoss)
                    continue;
                var spacing = figure.Source.IsPlayer == other.Source.IsPlayer ? allySpacing : enemySpacing;
                var offset = (other.Position - figure.Position) / spacing;
                var squaredDistance = offset.LengthSquared();
                if (squaredDistance >= 1)
                    continue;
                var distance = MathF.Sqrt(squaredDistance);
                // Figures on exactly the same spot move apart by their index.
                offset = distance > .01f ? offset / distance : i % 2 == 0 ? Vector2.UnitY : -Vector2.UnitY;
                var push = offset * spacing * (1 - distance) * Math.Min(.5f, 16 * seconds);
                figure.SeparationOffset = ClampSeparation(figure, -push);
                other.SeparationOffset = ClampSeparation(other, push);
            }
        }
    }

    /// <summary>
    /// Arranges figures around a boss, but not behind it. They keep three different distances, otherwise they would form a
    /// column.
    /// </summary>
    void ArrangeAroundBoss(MonoAvatar boss, Vector2 footprint, float seconds)
    {
        for (var i = 0; i < units.Count; i++)
        {
            var other = units[i];
            if (other == boss || other.Source.IsDead)
                continue;
            var distanceToKeep = footprint * new Vector2(1 + i % 3 * BossDistanceStep, 1);
            var offset = (other.Position - boss.Position) / distanceToKeep;
            // The area behind a boss's feet is covered by its body.
            if (offset.Y > 0)
                offset.Y = 0;
            var distance = offset.Length();
            if (distance >= 1)
                continue;
            offset = distance > .1f ? offset / distance : -Vector2.UnitX;
            other.SeparationOffset = ClampSeparation(other, offset * distanceToKeep * (1 - distance) * Math.Min(.6f, 16 * seconds));
        }
    }

    static Vector2 ClampSeparation(MonoAvatar unit, Vector2 push)
    {
        var separation = unit.SeparationOffset + push;
        if (separation.Length() is var length and > MaxSeparation)
            separation *= MaxSeparation / length;
        // Keeps the figure on the field.
        var position = MonoAvatar.ToFigurePosition(unit.Source);
        var limit = new Vector2(MonoAvatar.MaxX, Battleground.Top);
        return Vector2.Clamp(separation, -limit - position, limit - position);
    }
}
