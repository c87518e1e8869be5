namespace Engine;

/// <summary>
/// Whatever is painted until the result is disposed is eaten away by an uneven edge that glows:
/// <c>using (Dissolve.Begin(canvas, box, amount)) ...</c>
/// </summary>
readonly ref struct Dissolve
{
    const int Steps = 100;

    // Value noise in two sizes; "from" and "to" are the brightness between which the paint comes in.
    const string Noise = """
        uniform float from;
        uniform float to;
        uniform half4 color;
        float hash(float2 p) {
            float3 q = fract(float3(p.xyx) * 0.1031);
            q += dot(q, q.yzx + 33.33);
            return fract((q.x + q.y) * q.z);
        }
        float noise(float2 p) {
            float2 cell = floor(p);
            float2 part = fract(p);
            part = part * part * (3.0 - 2.0 * part);
            return mix(
                mix(hash(cell), hash(cell + float2(1, 0)), part.x),
                mix(hash(cell + float2(0, 1)), hash(cell + float2(1, 1)), part.x), part.y);
        }
        half4 main(float2 p) {
            float grain = noise(p / 26.0) * 0.65 + noise(p / 9.0) * 0.35;
            return color * half(smoothstep(from, to, grain));
        }
        """;

    static readonly Lazy<SKRuntimeEffect> effect = new(() =>
        SKRuntimeEffect.CreateShader(Noise, out var errors) ?? throw new InvalidOperationException(errors));

    static readonly RecentItems<(int, SKColor), (SKPaint Glow, SKPaint Keep)> recent = new(4 * Steps);

    readonly SKCanvas? canvas;
    readonly SKRect box;
    readonly (SKPaint Glow, SKPaint Keep) paints;

    Dissolve(SKCanvas canvas, SKRect box, (SKPaint, SKPaint) paints)
    {
        this.canvas = canvas;
        this.box = box;
        this.paints = paints;
        canvas.Save();
        canvas.ClipRect(box);
        canvas.SaveLayer(box, null);
    }

    /// <param name="box">Must hold all that is painted.</param>
    /// <param name="amount">0 leaves everything as it is, 1 leaves nothing.</param>
    public static Dissolve Begin(SKCanvas canvas, SKRect box, float amount, SKColor glow)
    {
        var step = (int)MathF.Round(Math.Clamp(amount, 0, 1) * Steps);
        return step == 0 ? default : new Dissolve(canvas, box, recent.Get((step, glow), Create));
    }

    public void Dispose()
    {
        if (canvas == null)
            return;
        canvas.Translate(box.Left, box.Top);
        canvas.DrawPaint(paints.Glow);
        canvas.DrawPaint(paints.Keep);
        canvas.Restore();
        canvas.Restore();
    }

    static (SKPaint, SKPaint) Create((int Step, SKColor Glow) key)
    {
        // Hardly any of the noise lies outside of these.
        var edge = key.Step == Steps ? 2 : 0.16f + 0.68f * key.Step / Steps;
        return (
            new SKPaint { Shader = Shader(edge + 0.1f, edge + 0.03f, key.Glow), BlendMode = SKBlendMode.SrcATop },
            new SKPaint { Shader = Shader(edge - 0.015f, edge + 0.015f, SKColors.White), BlendMode = SKBlendMode.DstIn });
    }

    static SKShader Shader(float from, float to, SKColor color)
    {
        var alpha = color.Alpha / 255f;
        var uniforms = new SKRuntimeEffectUniforms(effect.Value)
        {
            ["from"] = from,
            ["to"] = to,
            ["color"] = new[] { color.Red / 255f * alpha, color.Green / 255f * alpha, color.Blue / 255f * alpha, alpha },
        };
        return effect.Value.ToShader(uniforms);
    }
}
