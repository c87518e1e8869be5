namespace FigureTool;

/// <summary>Draws a figure through its animations at a small size, and measures what covers its eyes.</summary>
sealed class FaceVisibilityCheck(FigureLook look) : IDisposable
{
    const float Scale = .2f, Frame = .05f;
    const int Width = 240, Height = 180, Ground = 130;
    const uint Solid = 200;

    static readonly string[] InFront = ["hat", "hand_left", "arm_right", "weapon", "hand_right"];

    readonly SKSurface eyes = Create(), front = Create();
    readonly Figure onlyEyes = Wearing(look, slot => slot == "eyes"), onlyFront = Wearing(look, InFront.Contains);

    /// <summary>
    /// The longest time in seconds in which less than half as much of the eyes is visible as at rest. 0 for figures that hide them at
    /// rest already, behind dark glasses or both hands.
    /// </summary>
    public float HidesFace(FigureAnimation animation)
    {
        var atRest = Seen(null, 0);
        if (atRest < .5f)
            return 0;
        var enough = atRest / 2;
        var (longest, now) = (0f, 0f);
        for (var time = 0f; time <= animation.Length; time += Frame)
        {
            now = Seen(animation.Name, time) < enough ? now + Frame : 0;
            longest = MathF.Max(longest, now);
        }
        return longest;
    }

    public void Dispose()
    {
        eyes.Dispose();
        front.Dispose();
    }

    static SKSurface Create() => SKSurface.Create(new SKImageInfo(Width, Height))!;

    static Figure Wearing(FigureLook look, Predicate<string> which)
    {
        var figure = new Figure(look);
        foreach (var slot in look.Skeleton.Slots.Where(slot => !which(slot)))
            figure.SetPart(slot, null);
        return figure;
    }

    float Seen(string? animation, float time)
    {
        using var below = Draw(eyes, onlyEyes, animation, time);
        using var above = Draw(front, onlyFront, animation, time);
        var lower = below.GetPixelSpan<uint>();
        var upper = above.GetPixelSpan<uint>();
        var (all, seen) = (0, 0);
        for (var i = 0; i < lower.Length; i++)
        {
            if (lower[i] >> 24 <= Solid)
                continue;
            all++;
            if (upper[i] >> 24 <= Solid)
                seen++;
        }
        return all == 0 ? 1 : (float)seen / all;
    }

    static SKPixmap Draw(SKSurface surface, Figure figure, string? animation, float time)
    {
        surface.Canvas.Clear();
        surface.Canvas.Save();
        surface.Canvas.Translate(Width / 2, Ground);
        surface.Canvas.Scale(Scale);
        figure.Pose(animation, time);
        figure.Draw(surface.Canvas);
        surface.Canvas.Restore();
        return surface.PeekPixels();
    }
}
