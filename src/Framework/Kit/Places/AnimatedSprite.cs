namespace Brindlefog.Framework;

/// <summary>
/// A part of a drawing that is animated in every frame. Its position is that of the drawing's origin.
/// <code>
/// new AnimatedSprite("map#dailyspin_wheel") { Transform = static (canvas, time) => canvas.RotateDegrees(time * 9 % 360, 0, -160) }
/// </code>
/// </summary>
public sealed class AnimatedSprite : Node
{
    readonly Sprite sprite;

    public AnimatedSprite(string picture)
    {
        sprite = Sprite.Get(picture);
        Size = Vector2.Zero;
        IgnoresPointer = true;
    }

    /// <summary>Transforms the canvas for a time in seconds. The time starts again from 0 every hour, because a float would lose precision.</summary>
    public Action<SKCanvas, float>? Transform { get; init; }

    /// <summary>Multiplies the opacity, depending on the time in seconds.</summary>
    public Func<double, float>? GetOpacity { get; init; }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        Transform?.Invoke(canvas, (float)(context.Time % 3600));
        sprite.Draw(canvas, context.Alpha * (GetOpacity?.Invoke(context.Time) ?? 1));
        canvas.Restore();
    }
}
