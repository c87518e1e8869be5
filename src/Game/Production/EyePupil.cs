namespace Brindlefog;

/// <summary>The pupil of an eye in a picture. It follows the pointer.</summary>
public sealed class EyePupil : Node
{
    /// <summary>From this distance on the eye turns as far as it can.</summary>
    const float Far = 400;

    const float Quickness = 10;

    readonly Vector2 rest;
    readonly Vector2 reach;

    /// <param name="x">The distance from the left edge of the picture to the middle of the pupil.</param>
    /// <param name="y">The distance from the upper edge.</param>
    /// <param name="reach">How far it can move in each direction without leaving the eye.</param>
    public EyePupil(float x, float y, Vector2 size, Vector2 reach)
    {
        (PinnedTo, Pivot, Position, Size, IgnoresPointer) = (Anchors.TopLeft, new(.5f), new(x, -y), size, true);
        (rest, this.reach) = (Position, reach);
    }

    protected override void OnUpdate()
    {
        var way = Parent!.CanvasToChild(Stage!.Pointer.Position) - (LocalPosition - Position + rest);
        var rush = rest + reach * way / MathF.Max(way.Length(), Far) - Position;
        if (rush.LengthSquared() > .01f)
            Position += rush * MathF.Min(1, Quickness * (float)Stage.Loop.DeltaTime);
    }

    protected override void OnDraw(DrawContext context)
    {
        var (canvas, middle) = (context.Canvas, Size / 2);
        canvas.DrawOval(middle.X, middle.Y, middle.X, middle.Y, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
        canvas.DrawCircle(middle.X * .6f, middle.Y * .6f, middle.X * .4f, Paints.Fill(Palette.Text.MultiplyAlpha(context.Alpha)));
    }
}
