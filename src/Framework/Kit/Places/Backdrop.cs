using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>
/// One layer of a background. It is centred in the window and never stretched. If the window is wider than the drawing, mirror images
/// continue it at the sides.
/// <code>
/// Children = [new Backdrop("tavern/room") { ColorAbove = Palette.Night }, ..., new Backdrop("tavern/front") { ColorBelow = Palette.Ink }]
/// </code>
/// </summary>
public sealed class Backdrop : Node
{
    /// <summary>Seconds until a drifting layer is back where it was.</summary>
    const double Period = 14;

    /// <summary>
    /// The cached part of a drawing grows in these steps. Otherwise each frame would need a new one while the player resizes the window.
    /// </summary>
    const int WidthStep = 120;

    /// <summary>The clip bounds also include some pixels beside the edge.</summary>
    const float ClipTolerance = 2;

    static readonly ConcurrentDictionary<(Picture Drawing, int Width), Picture> croppedPictures = new();

    readonly Picture picture;

    /// <param name="picture">Name of the drawing. If it is only a part of a whole drawing, set <see cref="Edges"/> too.</param>
    public Backdrop(string picture)
    {
        this.picture = Pictures.Get(picture);
        Edges = (this.picture.Bounds.Left, this.picture.Bounds.Right);
        IgnoresPointer = true;
        this.Fill();
    }

    /// <summary>Left and right edge of the whole drawing, in its own units.</summary>
    public (float Left, float Right) Edges { get; init; }

    /// <summary>How far it drifts to each side. A negative value starts to the left.</summary>
    public float Drift { get; init; }

    /// <summary>Colour above the drawing if the window is higher than the canvas.</summary>
    public SKColor ColorAbove { get; init; }

    /// <summary>Colour below the drawing if the window is higher than the canvas.</summary>
    public SKColor ColorBelow { get; init; }

    /// <summary>Renders a drawing in advance, on the calling thread, which should be a background thread.</summary>
    /// <param name="windowWidth">Width of the window in canvas units.</param>
    /// <param name="scale">Pixels per canvas unit.</param>
    public static void Prefetch(string picture, float windowWidth, float scale)
    {
        var drawing = Pictures.Get(picture);
        CropToWindow(drawing, drawing.Bounds.MidX, windowWidth).Prefetch(scale);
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
        // The lower edge of the canvas, measured down from the upper edge of this node. The node may be placed lower than the canvas.
        var canvasBottom = Size.Y + Position.Y;
        var (windowTop, windowBottom) = (canvasBottom - window.Max.Y, canvasBottom - window.Min.Y);
        canvas.Save();
        canvas.Translate(Size.X / 2 - middle, 0);
        // Both colours reach 1 unit behind the drawing, so that no gap shows.
        if (windowTop < 0 && ColorAbove.Alpha > 0)
            FillAcross(windowTop, 1, ColorAbove);
        if (windowBottom > canvasBottom && ColorBelow.Alpha > 0)
            FillAcross(canvasBottom - 1, windowBottom, ColorBelow);

        var drift = Drift * (float)Math.Sin(context.Time * Math.Tau / Period);
        if (Drift == 0 && CropToWindow(picture, middle, window.Size.X) is var visiblePart && Covers(visiblePart))
            visiblePart.Paint(canvas, visiblePart.Bounds, context.Alpha);
        else
            Paint(drift);
        if (window.Size.X > right - left)
        {
            // A little overlap hides the seam.
            PaintMirrored(new SKRect(left - Size.X, windowTop, left + 2, windowBottom), left + 1);
            PaintMirrored(new SKRect(right - 2, windowTop, right + Size.X, windowBottom), right - 1);
        }
        canvas.Restore();

        void FillAcross(float top, float bottom, SKColor color) =>
            canvas.DrawRect(new SKRect(middle - window.Size.X, top, middle + window.Size.X, bottom), Paints.Fill(color.MultiplyAlpha(context.Alpha)));

        // False if the background is scaled down or has moved sideways.
        bool Covers(Picture part) =>
            canvas.LocalClipBounds is var clip && clip.Left >= part.Bounds.Left - ClipTolerance && clip.Right <= part.Bounds.Right + ClipTolerance;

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

    /// <summary>
    /// The part of a drawing that is visible in the window, so that the rest is neither rendered nor cached. All backdrops with this
    /// drawing share it.
    /// </summary>
    static Picture CropToWindow(Picture drawing, float middle, float windowWidth)
    {
        var width = (int)MathF.Ceiling(windowWidth / WidthStep) * WidthStep;
        return middle - width / 2 <= drawing.Bounds.Left && middle + width / 2 >= drawing.Bounds.Right
            ? drawing
            : croppedPictures.GetOrAdd((drawing, width), static (key, middle) => CropMiddle(key.Drawing, middle, key.Width), middle);
    }

    static Picture CropMiddle(Picture drawing, float middle, int width) => drawing.Crop(drawing.Bounds with
    {
        Left = MathF.Max(middle - width / 2, drawing.Bounds.Left),
        Right = MathF.Min(middle + width / 2, drawing.Bounds.Right),
    });
}
