namespace Brindlefog;

/// <summary>A part of a battlefield's scenery. It can be drawn with or without haze, and from any distance.</summary>
public sealed class SceneryLayer
{
    /// <summary>Between these heights of the drawing the haze becomes denser, up to this opacity. The moon above stays bright.</summary>
    const float HazeTop = 40, HazeBottom = 290, MaxHaze = .46f;

    /// <summary>The horizontal limits of the drawing. Beyond them it continues mirrored.</summary>
    const float Left = -298, Right = 2218;

    static readonly SKColor hazeColor = new(0xFF1D1848);

    readonly SceneryPart part;
    readonly bool isFar;
    readonly Sprite? moving, movingInHaze;
    readonly Picture? still, stillInHaze;

    /// <param name="name">The name of its picture.</param>
    /// <param name="isFar">Whether the haze covers it.</param>
    public SceneryLayer(SceneryPart part, string name, bool isFar)
    {
        (this.part, this.isFar) = (part, isFar);
        var picture = Pictures.Get(name);
        if (part.Wave is not null)
        {
            moving = Sprite.Get(name);
            movingInHaze = isFar ? new(() => AddHaze(picture)) : moving;
            return;
        }
        still = picture.Crop(new(Math.Max(Left, picture.Bounds.Left), picture.Bounds.Top, Math.Min(Right, picture.Bounds.Right), picture.Bounds.Bottom));
        stillInHaze = isFar ? AddHaze(still) : still;
    }

    public bool IsGround => part.Part == "ground";

    /// <summary>Renders the layer with haze in advance, because it is only drawn once the fight starts.</summary>
    /// <param name="scale">Pixels per unit of the drawing.</param>
    public void Prepare(float scale)
    {
        stillInHaze?.Prepare(scale);
        if (movingInHaze is not null)
            Sprite.Prepare([movingInHaze], scale).Wait();
    }

    /// <param name="haze">From 0 (none) to 1.</param>
    /// <param name="scale">Pixels per unit of the drawing before the fight.</param>
    /// <param name="isCameraAtRest">Whether the camera shows the same view as before the fight.</param>
    public void Draw(SKCanvas canvas, float time, Spectators spectators, float haze, float scale, bool isCameraAtRest)
    {
        if (part.Wave is null)
        {
            if (haze < 1 || !isFar)
                Paint(canvas, still!, 1, scale, isCameraAtRest);
            if (haze > 0 && isFar)
                Paint(canvas, stillInHaze!, haze, scale, isCameraAtRest);
            return;
        }
        canvas.Save();
        var alpha = part.Move(canvas, time, spectators);
        if (haze < 1 || !isFar)
            moving!.Draw(canvas, alpha);
        if (haze > 0 && isFar)
            movingInHaze!.Draw(canvas, alpha * haze);
        canvas.Restore();
    }

    static Picture AddHaze(Picture picture) =>
        picture.WithOverlay(SKShader.CreateLinearGradient(
            new(0, HazeTop), new(0, HazeBottom), [hazeColor.WithAlpha(0), hazeColor.MultiplyAlpha(MaxHaze)], SKShaderTileMode.Clamp));

    static void Paint(SKCanvas canvas, Picture picture, float alpha, float scale, bool isCameraAtRest)
    {
        var bounds = picture.Bounds;
        if (isCameraAtRest)
        {
            picture.Paint(canvas, bounds, alpha);
            return;
        }
        picture.PaintStretched(canvas, bounds, scale, alpha);
        var visibleArea = canvas.LocalClipBounds;
        if (visibleArea.Left < bounds.Left && bounds.Left <= Left)
            PaintMirrored(bounds.Left, 1);
        if (visibleArea.Right > bounds.Right && bounds.Right >= Right)
            PaintMirrored(bounds.Right, -1);

        // Overlaps by a pixel, otherwise the layer behind would shine through the seam.
        void PaintMirrored(float edge, int inwards)
        {
            canvas.Save();
            canvas.Scale(-1, 1, edge + inwards * .5f / canvas.TotalMatrix.ScaleX, 0);
            picture.PaintStretched(canvas, bounds, scale, alpha);
            canvas.Restore();
        }
    }
}
