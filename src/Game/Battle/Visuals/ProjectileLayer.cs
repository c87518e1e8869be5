/*
 * Shows each launched Projectile that has a sprite with a VisibleProjectile, taken from a pool if
 * one is free. OnUpdate lets it fly until its Projectile is dead, shows the arrival once, and
 * keeps it for DotLifetime more seconds while its dots fade. The place is read from the Projectile
 * and shifted towards the visible figures, never written back. Positions are in world units with Y
 * upwards, the canvas uses drawing units with Y downwards, hence the factors and minus signs when
 * drawing.
 */
namespace Brindlefog;

/// <summary>Draws the projectiles in the air, with a row of dots that shows where they came from.</summary>
sealed class ProjectileLayer : Node
{
    const float SpriteScale = .6f;
    const float DotSpacing = 19;
    const float DotLifetime = .55f;

    readonly List<VisibleProjectile> projectiles = [];
    readonly Stack<VisibleProjectile> pool = [];

    public ProjectileLayer() => ZIndex = 1;

    BattleWorld World => (BattleWorld)Parent!;

    /// <param name="thrower">Null for a trap.</param>
    public void Launch(Projectile projectile, MonoAvatar? thrower)
    {
        // Draw relies on this: it takes the sprite without checking for null.
        if (ProjectileLook.SpriteOf(projectile.Type) is null)
            return;
        // Projectiles that jump on from a target, or fly out of an explosion, start there.
        if (thrower is not null && Vector3.Distance(projectile.Position, thrower.Source.Position) > .5f)
            thrower = null;
        var visible = pool.TryPop(out var pooled) ? pooled : new();
        // Start must come before the trail, which needs the Look and Position that it sets. Until
        // then an object from the pool still has the values of its last flight.
        visible.Start(projectile, thrower, projectile.Target is { } target ? World.Find(target) : World.FindUnitAt(projectile.Destination));
        visible.Trail = visible.Look.Spark is { } trail ? World.AirEffects.Play(trail, visible.Position) : null;
        projectiles.Add(visible);
    }

    public void Clear()
    {
        foreach (var visible in projectiles)
            visible.Trail?.Effect.Stop();
        projectiles.Clear();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        // Backwards, because a finished one is replaced by the last in the list, which has had its
        // turn already.
        for (var i = projectiles.Count - 1; i >= 0; i--)
        {
            var visible = projectiles[i];
            if (!visible.HasArrived)
            {
                visible.Fly(seconds);
                visible.Trail?.MoveTo(visible.Position, 0);
                if (!visible.Projectile.IsDead)
                    continue;
                visible.HasArrived = true;
                visible.Trail?.Effect.Stop();
                visible.Trail = null;
                World.ShowArrival(SkillLook.Of(visible.Projectile.Skill), visible.Position, visible.Mirrored);
            }
            visible.Age += seconds;
            // No dot is set after the arrival, so once this time is over the last one has faded
            // too.
            if (visible.Age - visible.ArrivalAge < DotLifetime)
                continue;
            pool.Push(visible);
            projectiles[i] = projectiles[^1];
            projectiles.RemoveAt(projectiles.Count - 1);
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (var visible in projectiles)
            visible.Draw(canvas);
    }

    sealed class VisibleProjectile
    {
        readonly (Vector2 Position, float Time)[] dots = new (Vector2, float)[40];
        int dotCount;
        float distanceSinceDot;
        Vector2 previous, start, startOffset, targetOffset, direction;
        MonoAvatar? target;

        public Projectile Projectile = null!;
        public ProjectileLook Look = null!;
        public SparkLayer.PlayingEffect? Trail;
        public Vector2 Position;
        public MonoAvatar? Thrower;
        public float Age, ArrivalAge;
        public bool Mirrored;

        /// <summary>
        /// The setter also stores the current Age in ArrivalAge. Start therefore sets Age to 0
        /// before it resets this.
        /// </summary>
        public bool HasArrived
        {
            get;
            set
            {
                field = value;
                ArrivalAge = Age;
            }
        }

        /// <param name="targetFigure">The figure at its destination; null for none.</param>
        public void Start(Projectile projectile, MonoAvatar? thrower, MonoAvatar? targetFigure)
        {
            (Projectile, Look, Thrower, target) = (projectile, ProjectileLook.Of(projectile.Type), thrower, targetFigure);
            (Age, HasArrived, dotCount, distanceSinceDot, targetOffset) = (0, false, 0, 0, Vector2.Zero);
            var from = MonoAvatar.ToFigurePosition(projectile.Position);
            // Without a thrower the path starts at the projectile's own place, raised by
            // FlightHeight, and startOffset below comes out as zero.
            Position = previous = start = thrower is null
                ? from + new Vector2(0, BattleWorld.FlightHeight)
                : thrower.Position + thrower.ProjectileOrigin / WorldCanvas.UnitsPerWorldUnit;
            startOffset = start - from - new Vector2(0, BattleWorld.FlightHeight);
            Mirrored = projectile.Destination.X < projectile.Position.X;
            direction = new(Mirrored ? -1 : 1, 0);
        }

        /// <summary>
        /// Figures can be next to their units' positions. The path is shifted so that it starts and ends at the visible figures.
        /// </summary>
        public void Fly(float seconds)
        {
            Age += seconds;
            // If the target vanishes during the flight, its last offset stays, so that the path
            // doesn't jump.
            if (target.Exists())
                targetOffset = target!.SeparationOffset;
            // The shift passes from that of the start to that of the target: with 2 and -1, a
            // Progress of .25 gives 2 * .75 - 1 * .25 = 1.25.
            Position = MonoAvatar.ToFigurePosition(Projectile.Position) + new Vector2(0, BattleWorld.FlightHeight)
                + Vector2.Lerp(startOffset, targetOffset, Projectile.Progress);
            var movement = Position - previous;
            // Normalizing a movement of zero would give NaN, which would then stay in direction.
            // At 60 frames per second direction takes on a third of the difference per frame, from
            // .05 seconds on all of it.
            if (movement.LengthSquared() > 1e-6f)
                direction += (Vector2.Normalize(movement) - direction) * Math.Min(1, 20 * seconds);
            // Close to vertical it keeps its side, otherwise small changes of direction could flip
            // it to and fro.
            if (MathF.Abs(direction.X) > .2f)
                Mirrored = direction.X < 0;
            distanceSinceDot += movement.Length() * WorldCanvas.UnitsPerWorldUnit;
            // At most one dot per frame, at the place of the previous frame. The rest of the
            // distance is kept: 50 units leave 50 - 2 * 19 = 12. After 40 dots the row ends, while
            // the flight goes on.
            if (distanceSinceDot > DotSpacing && dotCount < dots.Length)
            {
                distanceSinceDot %= DotSpacing;
                dots[dotCount++] = (previous, Age);
            }
            previous = Position;
        }

        public void Draw(SKCanvas canvas)
        {
            if (Look.Line is { } line)
                DrawLine(canvas, line);
            else
                DrawDots(canvas);
            if (HasArrived)
                return;
            canvas.Save();
            canvas.Translate(Position.X * WorldCanvas.UnitsPerWorldUnit, -Position.Y * WorldCanvas.UnitsPerWorldUnit);
            // Mirrored for a flight to the left, otherwise it would be upside down.
            if (Mirrored)
                canvas.Scale(-1, 1);
            // A Spin is in degrees per second. Without one the angle uses X without its sign,
            // because the mirroring already turns it to the left: direction (-.7, .7) gives -45
            // degrees, up to the right, which the mirror makes up to the left.
            canvas.RotateDegrees(Look.Spin != 0
                ? Look.Spin * Age
                : float.RadiansToDegrees(MathF.Atan2(-direction.Y, MathF.Abs(direction.X))));
            // Before the scaling, so that its shifts aren't shrunk to .6, and after the rotation,
            // so that without a Spin they run across the path.
            Animate(canvas);
            canvas.Scale(SpriteScale);
            ProjectileLook.SpriteOf(Projectile.Type)!.Draw(canvas);
            canvas.Restore();
        }

        /// <summary>
        /// Changes only the matrix, which Draw restores afterwards. A Motion that isn't listed
        /// leaves it as it is.
        /// </summary>
        void Animate(SKCanvas canvas)
        {
            var wave = MathF.Sin(Age * 17);
            switch (Look.Motion)
            {
                case "float":
                    canvas.Translate(0, 6 * MathF.Sin(Age * 8));
                    break;
                case "shake":
                    canvas.Scale(1, (int)(Age * 24) % 2 == 0 ? 1 : -1);
                    break;
                case "beat":
                    canvas.Scale(1 + .12f * wave);
                    break;
                case "wobble":
                    canvas.Scale(1 + .14f * wave, 1 - .14f * wave);
                    break;
                case "snap":
                    canvas.Scale(1 + .16f * MathF.Abs(wave), 1 - .1f * wave);
                    break;
                case "buzz":
                    canvas.Translate(0, 9 * MathF.Sin(Age * 29));
                    canvas.RotateDegrees(10 * wave);
                    break;
            }
        }

        void DrawDots(SKCanvas canvas)
        {
            for (var i = 0; i < dotCount; i++)
            {
                var (position, time) = dots[i];
                var remaining = 1 - (Age - time) / DotLifetime;
                if (remaining <= 0)
                    continue;
                var center = position * WorldCanvas.UnitsPerWorldUnit;
                canvas.DrawCircle(center.X, -center.Y, 3.4f, Paints.Fill(SKColors.White.MultiplyAlpha(.8f * remaining)));
            }
        }

        void DrawLine(SKCanvas canvas, string line)
        {
            if (HasArrived)
                return;
            // The line stays attached to the thrower as long as it exists, then it falls back to
            // the start.
            var from = (Thrower.Exists() ? Thrower!.Position + new Vector2(0, BattleWorld.FlightHeight) : start) * WorldCanvas.UnitsPerWorldUnit;
            var to = Position * WorldCanvas.UnitsPerWorldUnit;
            (from.Y, to.Y) = (-from.Y, -to.Y);
            if (line == "lightning")
            {
                // The dark, wider one comes first, so that 3.5 units of it remain visible on each
                // side. Both take the same path, because the deviation depends only on the step
                // and the time.
                DrawLightning(canvas, from, to, new(0xFF1D1430), 13);
                DrawLightning(canvas, from, to, new(0xFFBDEAFF), 6);
                return;
            }
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, Paints.Stroke(new(0xFF1D1430), line == "rope" ? 12 : 9));
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, Paints.Stroke(line == "rope" ? new(0xFFE0B884) : new(0xFFFF7E8A), line == "rope" ? 5 : 3));
        }

        /// <summary>The path between the two ends changes 14 times per second.</summary>
        void DrawLightning(SKCanvas canvas, Vector2 from, Vector2 to, SKColor color, float width)
        {
            var offset = to - from;
            // One step per 46 units: a length of 300 gives 6. With at least 2 there is a bend
            // between the ends.
            var steps = Math.Clamp((int)(offset.Length() / 46), 2, 14);
            // The small addition avoids a division by zero if both ends are in the same place.
            var across = Vector2.Normalize(new Vector2(-offset.Y, offset.X) + new Vector2(1e-4f));
            var paint = Paints.Stroke(color, width);
            var previous = from;
            for (var i = 1; i <= steps; i++)
            {
                // The last step has no deviation, so that the lightning ends exactly at the
                // projectile.
                var deviation = i == steps ? 0 : 20 * MathF.Sin(i * 12.9f + (int)(Age * 14) * 7.7f);
                var next = from + offset * i / steps + across * deviation;
                canvas.DrawLine(previous.X, previous.Y, next.X, next.Y, paint);
                previous = next;
            }
        }
    }
}
