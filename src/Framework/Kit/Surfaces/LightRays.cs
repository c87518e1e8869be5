namespace Brindlefog.Framework;

/// <summary>
/// Rays of light behind a reward, which turn once a minute. They are drawn as triangles, because a cached picture would be rendered again
/// in every frame in which it grows.
/// </summary>
public sealed class LightRays : Node
{
    const float DegreesPerSecond = 6;
    const float Reach = 750;
    const float Glow = 400;
    const int Rays = 14;

    static readonly SKPath rays = Cut();

    SKShader? fading;
    SKShader? glow;

    public LightRays()
    {
        Size = new(2 * Reach);
        IgnoresPointer = true;
    }

    public SKColor Tint
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            fading?.Dispose();
            glow?.Dispose();
            fading = SKShader.CreateRadialGradient(default, Reach, [value.MultiplyAlpha(.55f), value.MultiplyAlpha(.3f), value.MultiplyAlpha(0)], [0, .45f, 1], SKShaderTileMode.Clamp);
            glow = SKShader.CreateRadialGradient(default, Glow, [value.MultiplyAlpha(.6f), value.MultiplyAlpha(.22f), value.MultiplyAlpha(0)], [0, .5f, 1], SKShaderTileMode.Clamp);
            Invalidate();
        }
    }

    /// <summary>Grows for a moment, to announce something great.</summary>
    public void Pulse() =>
        new Sequence(this).Append(this.ScaleTo(2, .35, Ease.OutQuad)).Append(this.ScaleTo(1, .5, Ease.InOutQuad)).Start();

    protected override void OnUpdate() => Rotation -= DegreesPerSecond * (float)Stage!.Loop.DeltaTime;

    protected override void OnDraw(DrawContext context)
    {
        if (fading is null || glow is null)
            return;
        var canvas = context.Canvas;
        canvas.Translate(Reach, Reach);
        canvas.DrawPath(rays, Paints.Shaded(fading, context.Alpha));
        canvas.DrawCircle(0, 0, Glow, Paints.Shaded(glow, context.Alpha));
        canvas.Translate(-Reach, -Reach);
    }

    static SKPath Cut()
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < Rays; i++)
        {
            var middle = i * MathF.Tau / Rays;
            builder.AddPoly([default, Tip(middle - .117f), Tip(middle + .117f)], true);
        }
        return builder.Detach();

        static SKPoint Tip(float angle) => new(MathF.Cos(angle) * Reach, MathF.Sin(angle) * Reach);
    }
}
