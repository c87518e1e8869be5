namespace Brindlefog;

/// <summary>One part of a field, ready to be painted from near and from far, with and without the haze of a fight.</summary>
public sealed class FieldLayer
{
    /// <summary>Between these heights of the drawing the haze gets thicker, up to this. The moon stays bright.</summary>
    const float HazeTop = 40, HazeBottom = 290, Thickest = .46f;

    /// <summary>What the drawing covers. At its sides it goes on as in a mirror.</summary>
    const float Left = -298, Right = 2218;

    static readonly SKColor haze = new(0xFF1D1848);

    readonly FieldPart part;
    readonly Sprite? moving, movingInHaze;
    readonly Picture? still, stillInHaze;

    /// <param name="name">Of its picture.</param>
    /// <param name="isFar">Whether the haze lies before it.</param>
    public FieldLayer(FieldPart part, string name, bool isFar)
    {
        this.part = part;
        var picture = Pictures.Get(name);
        if (part.Wave is not null)
        {
            moving = Sprite.Get(name);
            movingInHaze = isFar ? new(() => InHaze(picture)) : moving;
            return;
        }
        still = picture.Cut(new(Math.Max(Left, picture.Bounds.Left), picture.Bounds.Top, Math.Min(Right, picture.Bounds.Right), picture.Bounds.Bottom));
        stillInHaze = isFar ? InHaze(still) : still;
    }

    public bool IsGround => part.Part == "ground";

    /// <summary>Paints ahead what only a fight shows.</summary>
    /// <param name="scale">Pixels for one unit of the drawing.</param>
    public void Prepare(float scale)
    {
        stillInHaze?.Prepare(scale);
        if (movingInHaze is not null)
            Sprite.Prepare([movingInHaze], scale).Wait();
    }

    /// <param name="haze">From 0, none, to 1.</param>
    /// <param name="scale">Pixels for one unit of the drawing, as it is seen before the fight.</param>
    /// <param name="isStill">Whether it is seen like that now.</param>
    public void Draw(SKCanvas canvas, float time, Spectators spectators, float haze, float scale, bool isStill)
    {
        if (part.Wave is null)
        {
            if (haze < 1 || still == stillInHaze)
                Paint(canvas, still!, 1, scale, isStill);
            if (haze > 0 && still != stillInHaze)
                Paint(canvas, stillInHaze!, haze, scale, isStill);
            return;
        }
        canvas.Save();
        var alpha = part.Move(canvas, time, spectators);
        if (haze < 1 || moving == movingInHaze)
            moving!.Draw(canvas, alpha);
        if (haze > 0 && moving != movingInHaze)
            movingInHaze!.Draw(canvas, alpha * haze);
        canvas.Restore();
    }

    static Picture InHaze(Picture picture) =>
        picture.Under(SKShader.CreateLinearGradient(new(0, HazeTop), new(0, HazeBottom), [haze.WithAlpha(0), haze.Faded(Thickest)], SKShaderTileMode.Clamp));

    static void Paint(SKCanvas canvas, Picture picture, float alpha, float scale, bool isStill)
    {
        var box = picture.Bounds;
        if (isStill)
        {
            picture.Paint(canvas, box, alpha);
            return;
        }
        picture.PaintStretched(canvas, box, scale, alpha);
        var seen = canvas.LocalClipBounds;
        if (seen.Left < box.Left && box.Left <= Left)
            PaintMirrored(box.Left, 1);
        if (seen.Right > box.Right && box.Right >= Right)
            PaintMirrored(box.Right, -1);

        // A pixel over the edge, or what lies behind would shine through between the two.
        void PaintMirrored(float edge, int inwards)
        {
            canvas.Save();
            canvas.Scale(-1, 1, edge + inwards * .5f / canvas.TotalMatrix.ScaleX, 0);
            picture.PaintStretched(canvas, box, scale, alpha);
            canvas.Restore();
        }
    }
}
