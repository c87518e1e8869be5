namespace Engine;

/// <summary>Emits, moves and draws the particles of one kind.</summary>
sealed class Emitter
{
    /// <summary>The size at which shapes are drawn, in their own units.</summary>
    const float ShapeSize = 100;
    const float ThinnestEdge = .22f;

    readonly ParticleLibrary library;
    readonly EmitterData data;
    readonly SKColor[] colors;
    readonly SKPaint paint = new();
    readonly AsyncPicture<SpriteSheet> sheets = new();
    Particle[] particles;
    int count;
    float time;
    float owed;
    bool began;
    bool plays;

    public Emitter(ParticleLibrary library, EmitterData data)
    {
        this.library = library;
        this.data = data;
        colors = data.ParseColors();
        particles = new Particle[Math.Max(4, data.Burst + (int)(data.Rate * data.Life.To) + 1)];
    }

    public bool IsAlive => plays || count > 0;

    public int Count => count;

    public void Play()
    {
        (time, owed, began, plays) = (-data.Delay, 0, false, true);
    }

    public void Stop() => plays = false;

    public void Clear() => (count, plays) = (0, false);

    /// <inheritdoc cref="ParticleEffect.Prepare"/>
    public void Prepare(float scale) => Ask(SpriteSheetCache.SizeOf(scale * data.Size.To / ShapeSize));

    public void Update(float seconds, Vector2 origin, float rate, RandomGenerator random)
    {
        Fly(seconds, origin);
        if (plays)
            Appear(seconds, origin, rate, random);
    }

    public void Emit(Vector2 position, Vector2 velocity, float life, RandomGenerator random)
    {
        if (count == particles.Length)
            Array.Resize(ref particles, count * 2);
        particles[count++] = new Particle
        {
            Position = position,
            Velocity = velocity,
            Life = MathF.Max(life, .001f),
            Size = data.Size.Pick(random),
            Rotation = data.Rotation.Pick(random),
            Spin = data.Spin.Pick(random),
            Tumble = data.Tumble.Pick(random),
            Shape = random.Range(0, data.Shapes.Length),
            Color = random.Range(0, colors.Length),
        };
    }

    public void Draw(SKCanvas canvas)
    {
        if (count == 0 || SheetFor(canvas) is not { } current)
            return;
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            var share = particle.Age / particle.Life;
            var scale = particle.Size / ShapeSize * At(data.Grow, share);
            var tumble = particle.Tumble == 0 ? 1 : MathF.Cos(particle.Age * particle.Tumble * MathF.Tau);
            var visible = At(data.Fade, share);
            // Seen from its edge, a tumbling particle still has some width.
            if (MathF.Abs(tumble) < ThinnestEdge)
                tumble = ThinnestEdge;
            if (scale <= 0 || visible <= 0)
                continue;
            paint.Color = SKColors.White.MultiplyAlpha(visible);
            paint.ColorFilter = ColorFilters.Tint(colors[particle.Color]);
            canvas.Save();
            canvas.Concat(new Placement(particle.Position, particle.Rotation, new Vector2(scale * tumble, scale)).ToMatrix());
            current.Draw(canvas, particle.Shape, paint);
            canvas.Restore();
        }
    }

    void Appear(float seconds, Vector2 origin, float rate, RandomGenerator random)
    {
        time += seconds;
        if (time < 0)
            return;
        var fresh = 0;
        if (!began)
        {
            began = true;
            fresh = data.Burst;
        }
        if (time >= data.Duration)
        {
            if (data.Loop)
                (time, fresh) = (time % MathF.Max(data.Duration, .001f), fresh + data.Burst);
            else
                plays = false;
        }
        owed += data.Rate * rate * seconds;
        fresh += (int)owed;
        owed -= (int)owed;
        for (; fresh > 0; fresh--)
            Emit(origin + Place(random), Way(data.Direction.Pick(random)) * data.Speed.Pick(random), data.Life.Pick(random), random);
    }

    void Fly(float seconds, Vector2 origin)
    {
        var gravity = new Vector2(data.Gravity[0], data.Gravity[1]) * seconds;
        var drag = MathF.Exp(-data.Drag * seconds);
        var (sine, cosine) = MathF.SinCos(data.Swirl * seconds * (MathF.PI / 180));
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--count];
                i--;
                continue;
            }
            var before = particle.Position;
            particle.Velocity = (particle.Velocity + gravity) * drag;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            if (data.Swirl != 0 || data.Pull != 0)
            {
                var way = particle.Position - origin;
                var distance = way.Length();
                if (distance > 0)
                    way *= MathF.Max(0, distance - data.Pull * seconds) / distance;
                particle.Position = origin + new Vector2(way.X * cosine - way.Y * sine, way.X * sine + way.Y * cosine);
            }
            if (data.Ahead && particle.Position != before)
                particle.Rotation = MathF.Atan2(particle.Position.Y - before.Y, particle.Position.X - before.X) * (180 / MathF.PI);
        }
    }

    Vector2 Place(RandomGenerator random)
    {
        var middle = new Vector2(data.Offset[0], data.Offset[1]);
        if (data.Area is [0, 0])
            return middle;
        var distance = data.Edge ? 1 : MathF.Sqrt(random.Value());
        return middle + Way(random.Range(0f, 360f)) * distance * new Vector2(data.Area[0], data.Area[1]);
    }

    SpriteSheet? SheetFor(SKCanvas canvas)
    {
        Ask(SpriteSheetCache.SizeOf(canvas.PixelsPerUnit() * data.Size.To / ShapeSize));
        return sheets.Get(library.WaitsForPictures);
    }

    void Ask(int needed)
    {
        if (sheets.NeedsSize(needed))
            sheets.Load(needed, library.Sheets.Get(data.Shapes, needed));
    }

    static Vector2 Way(float degrees)
    {
        var (sine, cosine) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new Vector2(cosine, sine);
    }

    static float At(float[][] curve, float time)
    {
        if (time <= curve[0][0])
            return curve[0][1];
        for (var i = 1; i < curve.Length; i++)
        {
            if (time <= curve[i][0])
                return float.Lerp(curve[i - 1][1], curve[i][1], (time - curve[i - 1][0]) / (curve[i][0] - curve[i - 1][0]));
        }
        return curve[^1][1];
    }
}
