namespace Brindlefog.Framework;

/// <summary>A lantern that lights a panel or a bar from its upper left. It swings a little when it appears.</summary>
public class Lantern : Node
{
    /// <summary>Centre of the light, as a fraction of the lantern's height from its top.</summary>
    const float LightHeight = .58f;

    static readonly Picture glow = Picture.Compose(new(200), static canvas =>
    {
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(100, 100),
            100,
            [Palette.Gold.MultiplyAlpha(.55f), Palette.Gold.MultiplyAlpha(.16f), Palette.Gold.MultiplyAlpha(0)],
            [0, .5f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawCircle(100, 100, 100, Paints.Shaded(shader));
    });

    readonly Picture picture = Pictures.Get("kit/lantern");

    public Lantern(float height = 124)
    {
        Height = height;
        // It hangs from its hook and swings around it.
        Pivot = new(.5f, 1);
        IgnoresPointer = true;
    }

    /// <summary>Radius of the light, as a multiple of the lantern's height.</summary>
    public float LightRadius { get; set => SetAndRedraw(ref field, value); } = 1.53f;

    protected override Vector2 MeasureContent(float width) => new(SizeDelta.Y * picture.Size.X / picture.Size.Y, 0);

    protected override void OnActivated()
    {
        Rotation = -9;
        this.RotateTo(0, 2.4, Swing);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var reach = LightRadius * Size.Y;
        glow.Paint(canvas, SKRect.Create(Size.X / 2 - reach, Size.Y * LightHeight - reach, 2 * reach, 2 * reach), context.Alpha);
        picture.Paint(canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
    }

    /// <summary>An easing that swings around the end value two and a half times, less and less.</summary>
    static float Swing(float progress) => 1 - MathF.Cos(progress * 5 * MathF.PI) * MathF.Pow(1 - progress, 2);
}
