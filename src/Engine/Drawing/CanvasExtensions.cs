namespace Engine;

public static class CanvasExtensions
{
    const int PieSteps = 720;

    static readonly SKPath?[] pies = new SKPath?[PieSteps];

    /// <summary>Clips the canvas to a part of the box, from 0 (nothing) to 1 (all of it), until the canvas is restored.</summary>
    public static void ClipPart(this SKCanvas canvas, SKRect box, FillDirection direction, float amount)
    {
        amount = Math.Clamp(amount, 0, 1);
        if (direction is FillDirection.Clockwise or FillDirection.CounterClockwise)
        {
            canvas.ClipPie(box, direction == FillDirection.Clockwise, amount);
            return;
        }
        switch (direction)
        {
            case FillDirection.Right:
                box.Right = box.Left + box.Width * amount;
                break;
            case FillDirection.Left:
                box.Left = box.Right - box.Width * amount;
                break;
            case FillDirection.Up:
                box.Top = box.Bottom - box.Height * amount;
                break;
            default:
                box.Bottom = box.Top + box.Height * amount;
                break;
        }
        canvas.ClipRect(box, antialias: true);
    }

    /// <summary>Device pixels per unit of the canvas, independent of rotation and mirroring.</summary>
    internal static float PixelsPerUnit(this SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        return MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
    }

    static void ClipPie(this SKCanvas canvas, SKRect box, bool clockwise, float amount)
    {
        var step = (int)MathF.Round(amount * PieSteps);
        if (step == PieSteps)
        {
            canvas.ClipRect(box);
            return;
        }
        // The cached pie covers a box of 2 by 2 around 0. The second scaling undoes the first.
        var (halfWidth, halfHeight) = (box.Width / 2 * (clockwise ? 1 : -1), box.Height / 2);
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(halfWidth, halfHeight);
        canvas.ClipPath(pies[step] ??= CreatePie(step), antialias: true);
        canvas.Scale(1 / halfWidth, 1 / halfHeight);
        canvas.Translate(-box.MidX, -box.MidY);
    }

    static SKPath CreatePie(int step)
    {
        using var builder = new SKPathBuilder();
        if (step > 0)
        {
            builder.MoveTo(0, 0);
            // A radius of 1.5 reaches beyond the corners of the box.
            builder.ArcTo(SKRect.Create(-1.5f, -1.5f, 3, 3), -90, 360f * step / PieSteps, forceMoveTo: false);
            builder.Close();
        }
        return builder.Detach();
    }
}
