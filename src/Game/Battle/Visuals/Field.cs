namespace Brindlefog;

/// <summary>
/// The scenery of a battlefield, painted at the size in which it was drawn and by its middle. Wide windows show more of it.
/// </summary>
sealed class Field
{
    /// <summary>The width that is seen in the usual window; the drawing reaches further on both sides.</summary>
    const float Usual = 1920;

    /// <summary>How wide it is drawn. It grows a little for a window that is still wider, from where the sky meets the ground.</summary>
    const float Drawn = 2516, Horizon = 280;

    /// <summary>What is left of the plants in front while somebody fights behind them, and how fast they make way.</summary>
    const float Thin = .25f, MakingWay = 4;

    static readonly Dictionary<string, FieldPart[]> fields = FightContent.Read<Dictionary<string, FieldPart[]>>("fields");

    readonly Layer[] layers;
    readonly Picture left, right;
    float time, leftAlpha = 1, rightAlpha = 1;

    public Field(Backgrounds background)
    {
        var drawing = $"fight/field-{background.ToString().ToLowerInvariant()}#";
        layers = [.. fields[background.ToString()].Select(part => new Layer(part, drawing + part.Part))];
        left = Pictures.Get(drawing + "foreground_left");
        right = Pictures.Get(drawing + "foreground_right");
    }

    public Spectators Spectators { get; } = new();

    /// <param name="isLeftTaken">Somebody stands in the lower left corner, who must be seen.</param>
    /// <param name="isRightTaken">The same in the other corner.</param>
    public void Update(float seconds, bool isLeftTaken, bool isRightTaken)
    {
        time += seconds;
        leftAlpha = Closer(leftAlpha, isLeftTaken);
        rightAlpha = Closer(rightAlpha, isRightTaken);

        float Closer(float alpha, bool isTaken) => Math.Clamp(alpha + (isTaken ? -MakingWay : MakingWay) * seconds, Thin, 1);
    }

    /// <param name="canvas">Of the world.</param>
    /// <param name="width">Of the world.</param>
    /// <param name="seen">How wide the window is, which can be more than that.</param>
    public void DrawBehind(SKCanvas canvas, float width, float seen)
    {
        canvas.Save();
        if (seen > Drawn)
            canvas.Scale(seen / Drawn, seen / Drawn, width / 2, Horizon);
        canvas.Translate((width - Usual) / 2, 0);
        foreach (var layer in layers)
        {
            if (layer.Moving is not { } sprite)
            {
                layer.Still!.Paint(canvas, layer.Still.Bounds);
                continue;
            }
            canvas.Save();
            var alpha = layer.Part.Move(canvas, time, Spectators);
            sprite.Draw(canvas, alpha);
            canvas.Restore();
        }
        canvas.Restore();
    }

    public void DrawInFront(SKCanvas canvas, float width)
    {
        left.Paint(canvas, left.Bounds, leftAlpha);
        canvas.Save();
        canvas.Translate(width - Usual, 0);
        right.Paint(canvas, right.Bounds, rightAlpha);
        canvas.Restore();
    }

    sealed class Layer(FieldPart part, string picture)
    {
        public FieldPart Part => part;

        public Sprite? Moving { get; } = part.Wave is null ? null : Sprite.Get(picture);

        public Picture? Still { get; } = part.Wave is null ? Pictures.Get(picture) : null;
    }
}
