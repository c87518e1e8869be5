namespace Brindlefog;

/// <summary>One layer of the sea of fog, painted around the middle of the canvas and never stretched.</summary>
sealed class FogLayer : Node
{
    /// <summary>What the drawings cover, from one side to the other. A window that is even wider shows their mirror images there.</summary>
    const float Left = -300, Right = 2220;

    const float Middle = (Left + Right) / 2;
    const double Period = 14;

    readonly Picture picture;

    public FogLayer(string picture)
    {
        this.picture = Pictures.Get(picture);
        this.Fill();
    }

    /// <summary>How far it moves to the right and back; less than 0 begins to the left.</summary>
    public float Drift { get; init; }

    /// <summary>Over the drawing, in a window that is higher than the canvas.</summary>
    public SKColor Above { get; init; }

    /// <summary>And under it.</summary>
    public SKColor Below { get; init; }

    protected override void OnUpdate()
    {
        if (Drift != 0)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var window = Stage!.WindowArea;
        var (top, bottom) = (Size.Y - window.Max.Y, Size.Y - window.Min.Y);
        canvas.Save();
        canvas.Translate(Size.X / 2 - Middle, 0);
        if (top < 0 && Above.Alpha > 0)
            canvas.DrawRect(new SKRect(Middle - window.Size.X, top, Middle + window.Size.X, 1), Paints.Fill(Above.Faded(context.Alpha)));
        if (bottom > Size.Y && Below.Alpha > 0)
            canvas.DrawRect(new SKRect(Middle - window.Size.X, Size.Y - 1, Middle + window.Size.X, bottom), Paints.Fill(Below.Faded(context.Alpha)));

        var drift = Drift * (float)Math.Sin(context.Time * Math.Tau / Period);
        Paint(drift);
        if (window.Size.X > Right - Left)
        {
            // A little overlap hides the seam.
            PaintMirrored(new SKRect(Left - Size.X, top, Left + 2, bottom), Left + 1);
            PaintMirrored(new SKRect(Right - 2, top, Right + Size.X, bottom), Right - 1);
        }
        canvas.Restore();

        void Paint(float x) => picture.Paint(canvas, picture.Bounds with { Left = picture.Bounds.Left + x, Right = picture.Bounds.Right + x }, context.Alpha);

        void PaintMirrored(SKRect part, float edge)
        {
            canvas.Save();
            canvas.ClipRect(part);
            canvas.Scale(-1, 1, edge, 0);
            Paint(drift);
            canvas.Restore();
        }
    }
}
