using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>
/// One layer of a place, painted as it was drawn: by its middle, never stretched, over the whole window. A window that is wider
/// than the drawing shows its mirror images at the sides.
/// <code>
/// Children = [new Backdrop("tavern/room") { Above = Palette.Night }, ..., new Backdrop("tavern/front") { Below = Palette.Ink }]
/// </code>
/// </summary>
public sealed class Backdrop : Node
{
    const double Period = 14;

    /// <summary>The middles of drawings grow in such steps, so that a window whose edge is dragged doesn't want another one in each frame.</summary>
    const int Step = 120;

    /// <summary>The canvas counts the pixels beside its edge as well.</summary>
    const float Blur = 2;

    static readonly ConcurrentDictionary<(Picture Whole, int Width), Picture> middles = new();

    readonly Picture picture;

    /// <param name="picture">Its name. A whole drawing ends at its edges, a part of one where <see cref="Edges"/> says.</param>
    public Backdrop(string picture)
    {
        this.picture = Pictures.Get(picture);
        Edges = (this.picture.Bounds.Left, this.picture.Bounds.Right);
        LetsPointerThrough = true;
        this.Fill();
    }

    /// <summary>What the drawing covers from one side to the other, in its own units.</summary>
    public (float Left, float Right) Edges { get; init; }

    /// <summary>How far it moves to the right and back; less than 0 begins to the left.</summary>
    public float Drift { get; init; }

    /// <summary>Over the drawing, in a window that is higher than the canvas.</summary>
    public SKColor Above { get; init; }

    /// <summary>And under it.</summary>
    public SKColor Below { get; init; }

    /// <summary>Paints one ahead, without haste and beside the main loop.</summary>
    /// <param name="picture">Its name.</param>
    /// <param name="window">The width of the window, in units of the canvas.</param>
    /// <param name="scale">Pixels for one unit.</param>
    public static void PrepareQuietly(string picture, float window, float scale)
    {
        var whole = Pictures.Get(picture);
        MiddleOf(whole, whole.Bounds.MidX, window).PrepareQuietly(scale);
    }

    protected override void OnUpdate()
    {
        if (Drift != 0)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var window = Stage!.WindowArea;
        var (left, right) = Edges;
        var middle = (left + right) / 2;
        // A part that hangs lower has less of the window below it.
        var foot = Size.Y + Position.Y;
        var (top, bottom) = (foot - window.Max.Y, foot - window.Min.Y);
        canvas.Save();
        canvas.Translate(Size.X / 2 - middle, 0);
        if (top < 0 && Above.Alpha > 0)
            canvas.DrawRect(new SKRect(middle - window.Size.X, top, middle + window.Size.X, 1), Paints.Fill(Above.Faded(context.Alpha)));
        if (bottom > foot && Below.Alpha > 0)
            canvas.DrawRect(new SKRect(middle - window.Size.X, foot - 1, middle + window.Size.X, bottom), Paints.Fill(Below.Faded(context.Alpha)));

        var drift = Drift * (float)Math.Sin(context.Time * Math.Tau / Period);
        if (Drift == 0 && MiddleOf(picture, middle, window.Size.X) is var seen && Covers(seen))
            seen.Paint(canvas, seen.Bounds, context.Alpha);
        else
            Paint(drift);
        if (window.Size.X > right - left)
        {
            // A little overlap hides the seam.
            PaintMirrored(new SKRect(left - Size.X, top, left + 2, bottom), left + 1);
            PaintMirrored(new SKRect(right - 2, top, right + Size.X, bottom), right - 1);
        }
        canvas.Restore();

        // It doesn't where the place is smaller than the window or has moved aside.
        bool Covers(Picture part) =>
            canvas.LocalClipBounds is var clip && clip.Left >= part.Bounds.Left - Blur && clip.Right <= part.Bounds.Right + Blur;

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

    /// <summary>What a window shows of a drawing: nobody paints and keeps the rest. All who show the same share it.</summary>
    static Picture MiddleOf(Picture whole, float middle, float window)
    {
        var width = (int)MathF.Ceiling(window / Step) * Step;
        return middle - width / 2 <= whole.Bounds.Left && middle + width / 2 >= whole.Bounds.Right
            ? whole
            : middles.GetOrAdd((whole, width), static (part, middle) => CutMiddle(part.Whole, middle, part.Width), middle);
    }

    static Picture CutMiddle(Picture whole, float middle, int width) => whole.Cut(whole.Bounds with
    {
        Left = MathF.Max(middle - width / 2, whole.Bounds.Left),
        Right = MathF.Min(middle + width / 2, whole.Bounds.Right),
    });
}
