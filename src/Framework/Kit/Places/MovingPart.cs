namespace Brindlefog.Framework;

/// <summary>
/// A part of a drawing that turns, jumps or flickers in every frame. It lies with the origin of its drawing on its place.
/// <code>
/// new MovingPart("map#dailyspin_wheel") { Move = static (canvas, time) => canvas.RotateDegrees(time * 9 % 360, 0, -160) }
/// </code>
/// </summary>
public sealed class MovingPart : Node
{
    readonly Sprite sprite;

    /// <param name="picture">Its name.</param>
    public MovingPart(string picture)
    {
        sprite = Sprite.Get(picture);
        Size = Vector2.Zero;
        LetsPointerThrough = true;
    }

    /// <summary>Moves the canvas to where it is drawn at a time, in seconds.</summary>
    public Action<SKCanvas, float>? Move { get; init; }

    /// <summary>How bright it is at a time, around 1.</summary>
    public Func<double, float>? Shine { get; init; }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        Move?.Invoke(canvas, (float)(context.Time % 3600));
        sprite.Draw(canvas, context.Alpha * (Shine?.Invoke(context.Time) ?? 1));
        canvas.Restore();
    }
}
