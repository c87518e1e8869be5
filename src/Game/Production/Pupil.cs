namespace Brindlefog;

/// <summary>The black of a drawn eye: it looks wherever the pointer goes.</summary>
public sealed class Pupil : Node
{
    /// <summary>How far away something is for which an eye turns as far as it can.</summary>
    const float Far = 400;

    const float Quickness = 10;

    readonly Vector2 rest;
    readonly Vector2 reach;

    /// <param name="x">From the left edge of the drawing to its middle.</param>
    /// <param name="y">From the upper edge.</param>
    /// <param name="size">Both ways.</param>
    /// <param name="reach">How far it moves without leaving the eye.</param>
    public Pupil(float x, float y, Vector2 size, Vector2 reach)
    {
        (PinnedTo, Pivot, Position, Size, LetsPointerThrough) = (Anchors.TopLeft, new(.5f), new(x, -y), size, true);
        (rest, this.reach) = (Position, reach);
    }

    protected override void OnUpdate()
    {
        var way = Parent!.CanvasToInner(Stage!.Pointer.Position) - (LocalPosition - Position + rest);
        var rush = rest + reach * way / MathF.Max(way.Length(), Far) - Position;
        if (rush.LengthSquared() > .01f)
            Position += rush * MathF.Min(1, Quickness * (float)Stage.Loop.DeltaTime);
    }

    protected override void OnDraw(DrawContext context)
    {
        var (canvas, middle) = (context.Canvas, Size / 2);
        canvas.DrawOval(middle.X, middle.Y, middle.X, middle.Y, Paints.Fill(Palette.Ink.Faded(context.Alpha)));
        canvas.DrawCircle(middle.X * .6f, middle.Y * .6f, middle.X * .4f, Paints.Fill(Palette.Text.Faded(context.Alpha)));
    }
}
