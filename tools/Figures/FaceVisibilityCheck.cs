namespace FigureTool;

/// <summary>Draws a figure through its animations at a small size, and measures what covers its eyes.</summary>
sealed class FaceVisibilityCheck(FigureLook look) : IDisposable
{
    const float Scale = .2f, FrameTime = .05f;
    const int Width = 240, Height = 180, GroundY = 130;

    /// <summary>Pixels with more alpha than this, from 0 to 255, count as opaque.</summary>
    const uint OpaqueAlpha = 200;

    /// <summary>The slots that are drawn in front of the eyes.</summary>
    static readonly string[] InFront = ["hat", "hand_left", "arm_right", "weapon", "hand_right"];

    readonly SKSurface eyes = CreateSurface(), front = CreateSurface();
    readonly Figure onlyEyes = CreateFigure(look, slot => slot == "eyes"), onlyFront = CreateFigure(look, InFront.Contains);

    /// <summary>
    /// The longest time in seconds in which less than half as much of the eyes is visible as at rest. 0 for figures that hide them at
    /// rest already, behind dark glasses or both hands.
    /// </summary>
    public float MeasureHiddenTime(FigureAnimation animation)
    {
        var atRest = GetVisibleFraction(null, 0);
        if (atRest < .5f)
            return 0;
        var (longest, current) = (0f, 0f);
        for (var time = 0f; time <= animation.Length; time += FrameTime)
        {
            current = GetVisibleFraction(animation.Name, time) < atRest / 2 ? current + FrameTime : 0;
            longest = MathF.Max(longest, current);
        }
        return longest;
    }

    public void Dispose()
    {
        eyes.Dispose();
        front.Dispose();
    }

    static SKSurface CreateSurface() => SKSurface.Create(new SKImageInfo(Width, Height))!;

    /// <summary>Creates a figure with the parts in some slots only.</summary>
    static Figure CreateFigure(FigureLook look, Predicate<string> isShown)
    {
        var figure = new Figure(look);
        foreach (var slot in look.Skeleton.Slots.Where(slot => !isShown(slot)))
            figure.SetPart(slot, null);
        return figure;
    }

    /// <param name="animation">Null for the figure at rest.</param>
    float GetVisibleFraction(string? animation, float time)
    {
        using var eyesImage = Draw(eyes, onlyEyes, animation, time);
        using var frontImage = Draw(front, onlyFront, animation, time);
        var eyePixels = eyesImage.GetPixelSpan<uint>();
        var frontPixels = frontImage.GetPixelSpan<uint>();
        var (total, visible) = (0, 0);
        for (var i = 0; i < eyePixels.Length; i++)
        {
            if (eyePixels[i] >> 24 <= OpaqueAlpha)
                continue;
            total++;
            if (frontPixels[i] >> 24 <= OpaqueAlpha)
                visible++;
        }
        return total == 0 ? 1 : (float)visible / total;
    }

    static SKPixmap Draw(SKSurface surface, Figure figure, string? animation, float time)
    {
        surface.Canvas.Clear();
        surface.Canvas.Save();
        surface.Canvas.Translate(Width / 2, GroundY);
        surface.Canvas.Scale(Scale);
        figure.Pose(animation, time);
        figure.Draw(surface.Canvas);
        surface.Canvas.Restore();
        return surface.PeekPixels();
    }
}
