namespace Brindlefog;

/// <summary>Rolls of fog that lie in a hollow and swing to and fro, each at its own time.</summary>
sealed class FogBank : Node
{
    const float Swing = 90;

    readonly Picture roll = Pictures.Get("map#fog_roll");
    readonly (float X, float Y, float Scale)[] rolls;
    readonly float pace;

    /// <param name="depth">Where it stands among the layers.</param>
    /// <param name="pace">Its way, compared with that of the ground.</param>
    /// <param name="rolls">The middle of each one's foot, from the upper left corner, and how high it is.</param>
    public FogBank(float depth, float pace, params (float X, float Y, float Scale)[] rolls)
    {
        (this.pace, this.rolls) = (pace, rolls);
        Position = new(0, depth);
        LetsPointerThrough = true;
    }

    protected override void OnDraw(DrawContext context)
    {
        var valley = (Valley)Parent!;
        var (from, to) = valley.Sight(pace);
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Translate(valley.Scroll * (1 - pace), Position.Y - Valley.WholeHeight);
        for (var i = 0; i < rolls.Length; i++)
        {
            var (x, y, scale) = rolls[i];
            x += Swing * MathF.Sin((float)context.Time * MathF.Tau / (31 + i * 7 % 5 * 6) + i * 1.9f);
            var box = SKRect.Create(x + roll.Bounds.Left, y + roll.Bounds.Top * scale, roll.Bounds.Width, roll.Bounds.Height * scale);
            if (box.Right > from && box.Left < to)
                roll.Paint(canvas, box, context.Alpha);
        }
        canvas.Restore();
    }
}
