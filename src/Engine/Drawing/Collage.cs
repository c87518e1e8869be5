namespace Engine;

/// <summary>
/// Images that hang askew, laid over one another and then painted as one. Only for a window without a graphics card: there the canvas
/// takes five times as long to turn a pixel. All of a frame lie side by side on one sheet of paper, as the canvas paints them only
/// when the frame is complete; the next frame uses it again, so painting allocates nothing.
/// </summary>
sealed unsafe class Collage
{
    /// <summary>Of the first sheet. A fight in a window of 1920 x 1080 fits on it; where more is to be seen, sheets get higher.</summary>
    const int Side = 2048;

    [ThreadStatic]
    static Collage? shared;

    readonly int height;
    readonly uint* sheet;
    uint* paper;
    long frame;
    int bottom;

    /// <summary>On the sheet, and on the canvas.</summary>
    SKRectI place, area;

    /// <summary>An empty one on a sheet of its own.</summary>
    public Collage(SKSizeI size)
    {
        (Width, height) = (size.Width, size.Height);
        using var pixels = new SKBitmap(new SKImageInfo(Width, height), SKBitmapAllocFlags.ZeroPixels);
        sheet = paper = (uint*)pixels.GetPixels();
        place = area = SKRectI.Create(size);
        // So that the image shares its pixels, and whoever still has to paint it keeps them.
        pixels.SetImmutable();
        Image = SKImage.FromBitmap(pixels);
    }

    /// <summary>The whole sheet.</summary>
    public SKImage Image { get; }

    /// <summary>Of the whole sheet too.</summary>
    public int Width { get; }

    /// <summary>An empty one on the sheet of this thread. Nothing more can be laid on the one before.</summary>
    /// <param name="place">The pixels of the canvas that will be covered.</param>
    /// <returns>None where nobody would see it.</returns>
    public static Collage? Begin(SKCanvas canvas, SKRect place)
    {
        // The edges are soft.
        place.Inflate(1, 1);
        place.Intersect(canvas.DeviceClipBounds);
        if (place.IsEmpty)
            return null;
        var area = SKRectI.Ceiling(place, outwards: true);
        if (shared?.TryPlace(area) != true)
        {
            var size = new SKSizeI(Math.Max(area.Width, shared?.Width ?? Side), Math.Max(area.Height, 2 * shared?.height ?? Side));
            // The full one goes by itself when the frame doesn't need it any more.
            shared = new(size);
            shared.TryPlace(area);
        }
        for (var row = 0; row < area.Height; row++)
            new Span<uint>(shared.paper + row * shared.Width, area.Width).Clear();
        return shared;
    }

    /// <summary>Lays a part of an image over what is there.</summary>
    /// <param name="image">Has the colours of the platform, multiplied with their alpha.</param>
    /// <param name="part">In its pixels. Nothing beside it is seen.</param>
    /// <param name="toCanvas">From the part's upper left corner to the pixels of the canvas.</param>
    /// <param name="stays">Whether the image is sure to be there until the frame is complete, so that this has time until then.</param>
    public void Lay(SKPixmap image, SKRectI part, SKMatrix toCanvas, bool stays = false)
    {
        if (!toCanvas.TryInvert(out var toPart))
            return;
        var snippet = new Snippet(this, paper, area, image, part, toPart);
        if (stays && UnfinishedCollages.Current is { } unfinished)
            unfinished.Add(snippet);
        else
            snippet.Lay();
    }

    public void Paint(SKCanvas canvas, SKPaint paint)
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(Image, place, area, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.Restore();
    }

    /// <summary>Beside the one before, or below all others of this frame.</summary>
    /// <returns>Whether the sheet has room for it.</returns>
    bool TryPlace(SKRectI area)
    {
        if (frame != PaintedFrame.Number)
            (frame, place, bottom) = (PaintedFrame.Number, default, 0);
        var corner = place.Right + area.Width <= Width ? new SKPointI(place.Right, place.Top) : new SKPointI(0, bottom);
        (this.area, place) = (area, SKRectI.Create(corner, area.Size));
        if (place.Right > Width || place.Bottom > height)
            return false;
        bottom = Math.Max(bottom, place.Bottom);
        paper = sheet + place.Top * Width + place.Left;
        return true;
    }
}
