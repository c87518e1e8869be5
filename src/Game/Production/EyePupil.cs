namespace Brindlefog;

/// <summary>The pupil of an eye in a picture. It follows the pointer.</summary>
public sealed class EyePupil : Node
{
    /// <summary>From this distance on the eye turns as far as it can.</summary>
    const float FullTurnDistance = 400;

    /// <summary>Units per second for each unit that remains, so it slows down towards its target.</summary>
    const float Speed = 10;

    readonly Vector2 restPosition;
    readonly Vector2 reach;

    /// <param name="x">The distance from the left edge of the picture to the middle of the pupil.</param>
    /// <param name="y">The distance from the upper edge.</param>
    /// <param name="reach">How far it can move in each direction without leaving the eye.</param>
    public EyePupil(float x, float y, Vector2 size, Vector2 reach)
    {
        (PinnedTo, Pivot, Position, Size, IgnoresPointer) = (Anchors.TopLeft, new(.5f), new(x, -y), size, true);
        (restPosition, this.reach) = (Position, reach);
    }

    protected override void OnUpdate()
    {
        // Position is relative to the anchor, and the pointer to the origin of the parent.
        var anchor = LocalPosition - Position;
        var direction = Parent!.CanvasToChild(Stage!.Pointer.Position) - (anchor + restPosition);
        var delta = restPosition + reach * direction / MathF.Max(direction.Length(), FullTurnDistance) - Position;
        if (delta.LengthSquared() > .01f)
            Position += delta * MathF.Min(1, Speed * (float)Stage.Loop.DeltaTime);
    }

    protected override void OnDraw(DrawContext context)
    {
        var (canvas, center) = (context.Canvas, Size / 2);
        canvas.DrawOval(center.X, center.Y, center.X, center.Y, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
        canvas.DrawCircle(center.X * .6f, center.Y * .6f, center.X * .4f, Paints.Fill(Palette.Text.MultiplyAlpha(context.Alpha)));
    }
}
