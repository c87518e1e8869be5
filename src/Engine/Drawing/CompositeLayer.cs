namespace Engine;

/// <summary>
/// Draws rotated images over one another, so that the canvas gets them as one. Only for a window without a graphics card, where the canvas
/// takes five times as long to rotate a pixel. All layers of a frame lie side by side on one sheet, because the canvas reads them only
/// when the frame is complete. The next frame reuses the sheet, so painting allocates nothing.
/// </summary>
sealed unsafe class CompositeLayer
{
    /// <summary>
    /// Width and height of the first sheet, enough for a fight in a window of 1920 x 1080. Each further sheet is twice as high.
    /// </summary>
    const int Side = 2048;

    [ThreadStatic]
    static CompositeLayer? shared;

    readonly int height;
    readonly uint* sheet;

    /// <summary>The upper left pixel of this layer on the sheet.</summary>
    uint* target;

    /// <summary>The <see cref="CurrentFrame.Number"/> of the layers on the sheet.</summary>
    long frame;

    /// <summary>The first row of the sheet below all layers of this frame.</summary>
    int bottom;

    /// <summary>The pixels of the sheet that hold this layer.</summary>
    SKRectI sheetArea;

    /// <summary>The pixels of the canvas that this layer covers.</summary>
    SKRectI canvasArea;

    /// <summary>Creates an empty layer on a sheet of its own.</summary>
    public CompositeLayer(SKSizeI size)
    {
        (Width, height) = (size.Width, size.Height);
        using var pixels = new SKBitmap(new SKImageInfo(Width, height), SKBitmapAllocFlags.ZeroPixels);
        sheet = target = (uint*)pixels.GetPixels();
        sheetArea = canvasArea = SKRectI.Create(size);
        // The image shares the pixels of an immutable bitmap, and keeps them alive until it is painted.
        pixels.SetImmutable();
        Image = SKImage.FromBitmap(pixels);
    }

    /// <summary>The whole sheet.</summary>
    public SKImage Image { get; }

    /// <summary>Width of the whole sheet.</summary>
    public int Width { get; }

    /// <summary>Starts an empty layer on the sheet of this thread. Nothing more can be drawn on the previous one.</summary>
    /// <param name="bounds">The pixels of the canvas that will be covered.</param>
    /// <returns>Null if it would be invisible.</returns>
    public static CompositeLayer? Begin(SKCanvas canvas, SKRect bounds)
    {
        // The edges are antialiased.
        bounds.Inflate(1, 1);
        bounds.Intersect(canvas.DeviceClipBounds);
        if (bounds.IsEmpty)
            return null;
        var area = SKRectI.Ceiling(bounds, outwards: true);
        if (shared?.TryPlace(area) != true)
        {
            var size = new SKSizeI(Math.Max(area.Width, shared?.Width ?? Side), Math.Max(area.Height, (2 * shared?.height) ?? Side));
            // The frame may still need the full sheet, so the garbage collector frees it later.
            shared = new(size);
            shared.TryPlace(area);
        }
        for (var row = 0; row < area.Height; row++)
            new Span<uint>(shared.target + row * shared.Width, area.Width).Clear();
        return shared;
    }

    /// <summary>Draws a part of an image over what this layer already shows.</summary>
    /// <param name="image">In the colour type of the platform, premultiplied.</param>
    /// <param name="part">In pixels of the image. Everything outside is transparent.</param>
    /// <param name="toCanvas">From the part's upper left corner to the pixels of the canvas.</param>
    /// <param name="outlivesFrame">
    /// Whether the image is sure to exist until the frame is complete, so that drawing can be postponed until then.
    /// </param>
    public void Blit(SKPixmap image, SKRectI part, SKMatrix toCanvas, bool outlivesFrame = false)
    {
        if (!toCanvas.TryInvert(out var toPart))
            return;
        var blit = new ImageBlit(this, target, canvasArea, image, part, toPart);
        if (outlivesFrame && DeferredBlits.Current is { } deferred)
            deferred.Add(blit);
        else
            blit.Execute();
    }

    public void Paint(SKCanvas canvas, SKPaint paint)
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(Image, sheetArea, canvasArea, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.Restore();
    }

    /// <summary>Places the layer beside the previous one, or below all others of this frame.</summary>
    /// <returns>False if the sheet has no space for it.</returns>
    bool TryPlace(SKRectI area)
    {
        if (frame != CurrentFrame.Number)
            (frame, sheetArea, bottom) = (CurrentFrame.Number, default, 0);
        var corner = sheetArea.Right + area.Width <= Width ? new SKPointI(sheetArea.Right, sheetArea.Top) : new SKPointI(0, bottom);
        (canvasArea, sheetArea) = (area, SKRectI.Create(corner, area.Size));
        if (sheetArea.Right > Width || sheetArea.Bottom > height)
            return false;
        bottom = Math.Max(bottom, sheetArea.Bottom);
        target = sheet + sheetArea.Top * Width + sheetArea.Left;
        return true;
    }
}
