namespace Brindlefog.Framework;

/// <summary>
/// Rays of light behind a reward, which rotate once a minute. They are drawn as triangles, because a cached picture would be rendered again
/// in every frame in which it grows.
/// </summary>
public sealed class LightRays : Node
{
    const float DegreesPerSecond = 6;
    const float RayLength = 750;
    const float GlowRadius = 400;
    const int RayCount = 14;

    /// <summary>Radians.</summary>
    const float RayAngle = .234f;

    static readonly SKPath rays = CreateRays();

    SKShader? rayShader;
    SKShader? glowShader;

    public LightRays()
    {
        Size = new(2 * RayLength);
        IgnoresPointer = true;
    }

    /// <summary>Nothing is drawn until it is set.</summary>
    public SKColor Tint
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            rayShader?.Dispose();
            glowShader?.Dispose();
            rayShader = CreateShader(RayLength, [.55f, .3f, 0], [0, .45f, 1]);
            glowShader = CreateShader(GlowRadius, [.6f, .22f, 0], [0, .5f, 1]);
            Invalidate();
        }
    }

    /// <summary>Grows for a moment, to announce something great.</summary>
    public void Pulse() =>
        new Sequence(this).Append(this.ScaleTo(2, .35, Ease.OutQuad)).Append(this.ScaleTo(1, .5, Ease.InOutQuad)).Start();

    protected override void OnUpdate() => Rotation -= DegreesPerSecond * (float)Stage!.Loop.DeltaTime;

    protected override void OnDraw(DrawContext context)
    {
        if (rayShader is null || glowShader is null)
            return;
        var canvas = context.Canvas;
        canvas.Translate(RayLength, RayLength);
        canvas.DrawPath(rays, Paints.Shaded(rayShader, context.Alpha));
        canvas.DrawCircle(0, 0, GlowRadius, Paints.Shaded(glowShader, context.Alpha));
        canvas.Translate(-RayLength, -RayLength);
    }

    SKShader CreateShader(float radius, float[] alphas, float[] positions) =>
        SKShader.CreateRadialGradient(default, radius, [.. alphas.Select(alpha => Tint.MultiplyAlpha(alpha))], positions, SKShaderTileMode.Clamp);

    static SKPath CreateRays()
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < RayCount; i++)
        {
            var middle = i * MathF.Tau / RayCount;
            builder.AddPoly([default, Tip(middle - RayAngle / 2), Tip(middle + RayAngle / 2)], close: true);
        }
        return builder.Detach();

        static SKPoint Tip(float angle) => new(MathF.Cos(angle) * RayLength, MathF.Sin(angle) * RayLength);
    }
}
