namespace Brindlefog;

/// <summary>Banks of fog that drift slowly from side to side.</summary>
sealed class FogBank : ParallaxLayer
{
    const float Swing = 90;

    readonly Picture roll = Pictures.Get("map#fog_roll");
    readonly (float X, float Y, float Scale)[] rolls;

    /// <param name="rolls">The bottom centre of each bank, from the upper left corner of the valley, and its height as a scale.</param>
    public FogBank(float parallax, float depth, params (float X, float Y, float Scale)[] rolls) : base(parallax, depth) => this.rolls = rolls;

    protected override void OnDraw(DrawContext context, float from, float to)
    {
        for (var i = 0; i < rolls.Length; i++)
        {
            var (x, y, scale) = rolls[i];
            x += Swing * MathF.Sin((float)context.Time * MathF.Tau / (31 + i * 7 % 5 * 6) + i * 1.9f);
            var box = SKRect.Create(x + roll.Bounds.Left, y + roll.Bounds.Top * scale, roll.Bounds.Width, roll.Bounds.Height * scale);
            if (box.Right > from && box.Left < to)
                roll.Paint(context.Canvas, box, context.Alpha);
        }
    }
}
