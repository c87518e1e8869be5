namespace Brindlefog;

/// <summary>Draws the projectiles in the air, with a row of dots that shows where they came from.</summary>
sealed class ProjectileLayer : Node
{
    const float DrawnAt = .6f;
    const float DotEvery = 19;
    const float DotLife = .55f;


    readonly List<VisibleProjectile> flying = [];
    readonly Stack<VisibleProjectile> free = [];

    public ProjectileLayer() => ZIndex = 1;

    BattleWorld World => (BattleWorld)Parent!;

    /// <param name="thrower">Null for a trap.</param>
    public void Launch(Projectile projectile, MonoAvatar? thrower)
    {
        if (ProjectileLook.SpriteOf(projectile.Type) is null)
            return;
        // Projectiles that jump on from a victim, or fly out of an explosion, start there.
        if (thrower is not null && Vector3.Distance(projectile.Position, thrower.Source.Position) > .5f)
            thrower = null;
        var shown = free.TryPop(out var used) ? used : new();
        shown.Start(projectile, thrower, projectile.Target is { } target ? World.Find(target) : World.FindNear(projectile.Destination));
        shown.Trail = shown.Look.Spark is { } trail ? World.AirEffects.Play(trail, shown.Place) : null;
        flying.Add(shown);
    }

    public void Clear()
    {
        foreach (var shown in flying)
            shown.Trail?.Effect.Stop();
        flying.Clear();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        for (var i = flying.Count - 1; i >= 0; i--)
        {
            var shown = flying[i];
            if (!shown.HasArrived)
            {
                shown.Fly(seconds);
                shown.Trail?.MoveTo(shown.Place, 0);
                if (!shown.Projectile.IsDead)
                    continue;
                shown.HasArrived = true;
                shown.Trail?.Effect.Stop();
                shown.Trail = null;
                World.ShowArrival(SkillLook.Of(shown.Projectile.Skill), shown.Place, shown.Mirrored);
            }
            shown.Age += seconds;
            if (shown.Age - shown.Arrived < DotLife)
                continue;
            free.Push(shown);
            flying[i] = flying[^1];
            flying.RemoveAt(flying.Count - 1);
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (var shown in flying)
            shown.Draw(canvas);
    }

    sealed class VisibleProjectile
    {
        readonly (Vector2 Place, float Time)[] dots = new (Vector2, float)[40];
        int dotCount;
        float sinceDot;
        Vector2 last, start, fromStart, toTarget, heading;
        MonoAvatar? target;

        public Projectile Projectile = null!;
        public ProjectileLook Look = null!;
        public SparkLayer.PlayingEffect? Trail;
        public Vector2 Place;
        public MonoAvatar? Thrower;
        public float Age, Arrived;
        public bool Mirrored;

        public bool HasArrived
        {
            get;
            set
            {
                field = value;
                Arrived = Age;
            }
        }

        /// <param name="seen">The figure at its destination; null for none.</param>
        public void Start(Projectile projectile, MonoAvatar? thrower, MonoAvatar? seen)
        {
            (Projectile, Look, Thrower, target) = (projectile, ProjectileLook.Of(projectile.Type), thrower, seen);
            (Age, HasArrived, dotCount, sinceDot) = (0, false, 0, 0);
            var from = MonoAvatar.ToFigurePosition(projectile.Position);
            Place = last = start = thrower is null ? from + new Vector2(0, BattleWorld.FlightHeight) : thrower.Position + thrower.ProjectileOrigin / WorldCanvas.UnitsPerWorldUnit;
            fromStart = start - from - new Vector2(0, BattleWorld.FlightHeight);
            Mirrored = projectile.Destination.X < projectile.Position.X;
            heading = new(Mirrored ? -1 : 1, 0);
        }

        /// <summary>
        /// Figures can be next to their units' positions. The path is shifted so that it starts and ends at the visible figures.
        /// </summary>
        public void Fly(float seconds)
        {
            Age += seconds;
            if (target.Exists())
                toTarget = target!.SeparationOffset;
            Place = MonoAvatar.ToFigurePosition(Projectile.Position) + new Vector2(0, BattleWorld.FlightHeight)
                + Vector2.Lerp(fromStart, toTarget, Projectile.Progress);
            var way = Place - last;
            if (way.LengthSquared() > 1e-6f)
                heading += (Vector2.Normalize(way) - heading) * Math.Min(1, 20 * seconds);
            if (MathF.Abs(heading.X) > .2f)
                Mirrored = heading.X < 0;
            sinceDot += way.Length() * WorldCanvas.UnitsPerWorldUnit;
            if (sinceDot > DotEvery && dotCount < dots.Length)
            {
                sinceDot %= DotEvery;
                dots[dotCount++] = (last, Age);
            }
            last = Place;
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
            canvas.Translate(Place.X * WorldCanvas.UnitsPerWorldUnit, -Place.Y * WorldCanvas.UnitsPerWorldUnit);
            // Mirrored for a flight to the left, otherwise it would be upside down.
            if (Mirrored)
                canvas.Scale(-1, 1);
            canvas.RotateDegrees(Look.Spin != 0
                ? Look.Spin * Age
                : float.RadiansToDegrees(MathF.Atan2(-heading.Y, MathF.Abs(heading.X))));
            Live(canvas);
            canvas.Scale(DrawnAt);
            ProjectileLook.SpriteOf(Projectile.Type)!.Draw(canvas);
            canvas.Restore();
        }

        void Live(SKCanvas canvas)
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
                var (place, time) = dots[i];
                var left = 1 - (Age - time) / DotLife;
                if (left > 0)
                    canvas.DrawCircle(place.X * WorldCanvas.UnitsPerWorldUnit, -place.Y * WorldCanvas.UnitsPerWorldUnit, 3.4f, Paints.Fill(SKColors.White.MultiplyAlpha(.8f * left)));
            }
        }

        void DrawLine(SKCanvas canvas, string line)
        {
            if (HasArrived)
                return;
            var from = (Thrower.Exists() ? Thrower!.Position + new Vector2(0, BattleWorld.FlightHeight) : start) * WorldCanvas.UnitsPerWorldUnit;
            var to = Place * WorldCanvas.UnitsPerWorldUnit;
            (from.Y, to.Y) = (-from.Y, -to.Y);
            if (line == "lightning")
            {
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
            var way = to - from;
            var steps = Math.Clamp((int)(way.Length() / 46), 2, 14);
            var across = Vector2.Normalize(new Vector2(-way.Y, way.X) + new Vector2(1e-4f));
            var pen = Paints.Stroke(color, width);
            var last = from;
            for (var i = 1; i <= steps; i++)
            {
                var jump = i == steps ? 0 : 20 * MathF.Sin(i * 12.9f + (int)(Age * 14) * 7.7f);
                var next = from + way * i / steps + across * jump;
                canvas.DrawLine(last.X, last.Y, next.X, next.Y, pen);
                last = next;
            }
        }
    }
}
