namespace Brindlefog;

/// <summary>Banks of fog that drift slowly from side to side.</summary>
sealed class FogLayer : ParallaxLayer
{
    const float DriftDistance = 90;

    readonly Picture picture = Pictures.Get("map#fog_roll");
    readonly (float X, float Y, float Scale)[] banks;

    /// <param name="banks">The bottom centre of each bank, from the upper left corner of the valley, and its height as a scale.</param>
    public FogLayer(float parallax, float depth, params (float X, float Y, float Scale)[] banks) : base(parallax, depth) => this.banks = banks;

    protected override void OnDraw(DrawContext context, float from, float to)
    {
        for (var i = 0; i < banks.Length; i++)
        {
            var (x, y, scale) = banks[i];
            // In seconds, and different for neighbours, so that they don't drift in step.
            var period = 31 + i * 7 % 5 * 6;
            x += DriftDistance * MathF.Sin((float)context.Time * MathF.Tau / period + i * 1.9f);
            var box = SKRect.Create(x + picture.Bounds.Left, y + picture.Bounds.Top * scale, picture.Bounds.Width, picture.Bounds.Height * scale);
            if (box.Right > from && box.Left < to)
                picture.Paint(context.Canvas, box, context.Alpha);
        }
    }
}
