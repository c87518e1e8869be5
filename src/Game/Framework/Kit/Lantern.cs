using Engine.Drawing;
using Engine.Motion;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>A lantern that lights a panel or a bar from its upper left. It swings a little when it appears.</summary>
public class Lantern : Node
{
    readonly Picture picture = Pictures.Get("kit/lantern");
    readonly float reach;
    readonly SKShader glow;

    /// <param name="height">From the hook to the foot.</param>
    /// <param name="reach">How far its light reaches.</param>
    public Lantern(float height = 124, float? reach = null)
    {
        this.reach = reach ?? 1.53f * height;
        Size = new(height * 64 / 113, height);
        // The hook is what it hangs by.
        Pivot = new(.5f, 1);
        LetsPointerThrough = true;
        glow = SKShader.CreateRadialGradient(
            new SKPoint(Size.X / 2, height * .58f), this.reach,
            [Palette.Gold.Faded(.55f), Palette.Gold.Faded(.16f), Palette.Gold.Faded(0)], [0, .5f, 1], SKShaderTileMode.Clamp);
    }

    protected override void OnActivated()
    {
        Rotation = -9;
        this.RotateTo(0, 2.4, Swing);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawCircle(Size.X / 2, Size.Y * .58f, reach, Paints.Shaded(glow, context.Alpha));
        picture.Paint(canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
    }

    protected override void OnDestroyed() => glow.Dispose();

    static float Swing(float time) => 1 - MathF.Cos(time * 5 * MathF.PI) * MathF.Pow(1 - time, 2);
}
