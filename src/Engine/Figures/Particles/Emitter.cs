/*
 * Simulates one kind of particles in an array whose first entries, up to the count, are alive.
 * Play arms a pass, then each Update ages and moves the living particles and emits those that are
 * due, through the same Emit that also serves single particles from outside. Draw reads the array
 * and takes the shapes from a sprite sheet that is requested by size. Stop only ends the emission,
 * so the emitter stays alive until the last particle has expired.
 */
namespace Engine;

/// <summary>Emits, moves and draws the particles of one kind.</summary>
sealed class Emitter
{
    /// <summary>The size at which shapes are drawn, in their own units.</summary>
    const float ShapeSize = 100;
    const float MinTumbleWidth = .22f;

    readonly ParticleLibrary library;
    readonly EmitterData data;
    readonly SKColor[] colors;
    readonly SKPaint paint = new();
    readonly AsyncPicture<SpriteSheet> sheets = new();
    /// <summary>
    /// Entries from count onwards are leftovers. The order isn't kept, because an expired particle
    /// is replaced by the last one.
    /// </summary>
    Particle[] particles;
    int count;

    /// <summary>Seconds since the start of this pass, negative during the delay.</summary>
    float time;

    /// <summary>The fraction of a particle that is left over for the next frame.</summary>
    float pendingCount;
    bool hasStarted;
    bool isEmitting;

    public Emitter(ParticleLibrary library, EmitterData data)
    {
        this.library = library;
        this.data = data;
        colors = data.ParseColors();
        // Room for a burst and for what the rate adds during the longest life: a burst of 10 and a
        // rate of 20 with lives up to 1.5 give 41. Emit doubles it when more are alive, which
        // needs a length above 0.
        particles = new Particle[Math.Max(4, data.Burst + (int)(data.Rate * data.Life.To) + 1)];
    }

    public bool IsAlive => isEmitting || count > 0;

    public int Count => count;

    /// <summary>
    /// Leaves count alone, so particles of an earlier pass fly on.
    /// </summary>
    public void Play()
    {
        (time, pendingCount, hasStarted, isEmitting) = (-data.Delay, 0, false, true);
    }

    public void Stop() => isEmitting = false;

    public void Clear() => (count, isEmitting) = (0, false);

    /// <inheritdoc cref="ParticleEffect.Prepare"/>
    public void Prepare(float scale) => RequestSheet(SpriteSheetCache.GetSizeStep(scale * data.Size.To / ShapeSize));

    public void Update(float seconds, Vector2 origin, float rate, RandomGenerator random)
    {
        // Moving comes first, so new particles are drawn at age 0 where they appeared.
        MoveParticles(seconds, origin);
        if (isEmitting)
            EmitDue(seconds, origin, rate, random);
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
        if (count == 0 || GetSheet(canvas) is not { } sheet)
            return;
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            var progress = particle.Age / particle.Life;
            var scale = particle.Size / ShapeSize * Evaluate(data.Grow, progress);
            // The cosine narrows the width and mirrors it when negative: half a turn per second
            // gives -1 after one second.
            var tumble = particle.Tumble == 0 ? 1 : MathF.Cos(particle.Age * particle.Tumble * MathF.Tau);
            var opacity = Evaluate(data.Fade, progress);
            // Seen from its edge, a tumbling particle still has some width.
            if (MathF.Abs(tumble) < MinTumbleWidth)
                tumble = MinTumbleWidth;
            if (scale <= 0 || opacity <= 0)
                continue;
            paint.Color = SKColors.White.MultiplyAlpha(opacity);
            paint.ColorFilter = ColorFilters.Tint(colors[particle.Color]);
            canvas.Save();
            canvas.Concat(new Placement(particle.Position, particle.Rotation, new Vector2(scale * tumble, scale)).ToMatrix());
            sheet.Draw(canvas, particle.Shape, paint);
            canvas.Restore();
        }
    }

    void EmitDue(float seconds, Vector2 origin, float rate, RandomGenerator random)
    {
        time += seconds;
        if (time < 0)
            return;
        var newCount = 0;
        if (!hasStarted)
        {
            hasStarted = true;
            newCount = data.Burst;
        }
        // A pass that ends in this frame still emits what is counted here, so a duration of 0
        // without a loop gives one burst. A loop keeps the excess time: 1.02 of a duration of 1
        // continues at .02. The lower limit of the divisor avoids a remainder by 0.
        if (time >= data.Duration)
        {
            if (data.Loop)
                (time, newCount) = (time % MathF.Max(data.Duration, .001f), newCount + data.Burst);
            else
                isEmitting = false;
        }
        // At a rate of 25 and 60 frames per second each frame adds about .417. The third reaches
        // 1.25, emits one particle and keeps .25.
        pendingCount += data.Rate * rate * seconds;
        newCount += (int)pendingCount;
        pendingCount -= (int)pendingCount;
        for (; newCount > 0; newCount--)
            Emit(origin + PickOffset(random), GetDirection(data.Direction.Pick(random)) * data.Speed.Pick(random), data.Life.Pick(random), random);
    }

    void MoveParticles(float seconds, Vector2 origin)
    {
        var gravity = new Vector2(data.Gravity[0], data.Gravity[1]) * seconds;
        // Exponential, so two half steps slow a particle by the same factor as one whole step.
        var drag = MathF.Exp(-data.Drag * seconds);
        var (sine, cosine) = MathF.SinCos(data.Swirl * seconds * (MathF.PI / 180));
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // The last particle fills the gap and hasn't been moved yet, so the same index is
                // visited again.
                particle = particles[--count];
                i--;
                continue;
            }
            var previousPosition = particle.Position;
            particle.Velocity = (particle.Velocity + gravity) * drag;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            if (data.Swirl != 0 || data.Pull != 0)
            {
                var offset = particle.Position - origin;
                var distance = offset.Length();
                // Pull shortens the distance without passing the origin: from 10, a pull of 60
                // over .1 seconds leaves 4. Velocity is unaffected. At distance 0 the division is
                // skipped.
                if (distance > 0)
                    offset *= MathF.Max(0, distance - data.Pull * seconds) / distance;
                particle.Position = origin + new Vector2(offset.X * cosine - offset.Y * sine, offset.X * sine + offset.Y * cosine);
            }
            // Compares positions after pull and swirl, so it follows the real path and overrides
            // Spin. A particle that hasn't moved keeps its rotation.
            if (data.Ahead && particle.Position != previousPosition)
                particle.Rotation = MathF.Atan2(particle.Position.Y - previousPosition.Y, particle.Position.X - previousPosition.X) * (180 / MathF.PI);
        }
    }

    Vector2 PickOffset(RandomGenerator random)
    {
        var center = new Vector2(data.Offset[0], data.Offset[1]);
        if (data.Area is [0, 0])
            return center;
        // The root spreads particles evenly over the area instead of crowding the centre: .25
        // gives half the radius, which encloses a quarter of the area.
        var distance = data.Edge ? 1 : MathF.Sqrt(random.Value());
        return center + GetDirection(random.Range(0f, 360f)) * distance * new Vector2(data.Area[0], data.Area[1]);
    }

    SpriteSheet? GetSheet(SKCanvas canvas)
    {
        // Sized for the largest particle: 50 units at 2 pixels per unit need 1 pixel per unit of
        // the shape.
        RequestSheet(SpriteSheetCache.GetSizeStep(canvas.PixelsPerUnit() * data.Size.To / ShapeSize));
        return sheets.Get(library.WaitsForPictures);
    }

    void RequestSheet(int sizeStep)
    {
        if (sheets.NeedsSize(sizeStep))
            sheets.Load(sizeStep, library.Sheets.Get(data.Shapes, sizeStep));
    }

    static Vector2 GetDirection(float degrees)
    {
        var (sine, cosine) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new Vector2(cosine, sine);
    }

    /// <summary>
    /// Interpolates between points in ascending order of time and holds the end values outside
    /// them. With the default Fade, .85 lies halfway between .7 and 1 and gives .5. The curve needs
    /// at least one point.
    /// </summary>
    static float Evaluate(float[][] curve, float time)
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
