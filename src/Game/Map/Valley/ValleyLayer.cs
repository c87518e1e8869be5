using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>A layer of the landscape, cut into pieces. It continues mirrored beyond its ends, so that it fills any window.</summary>
sealed class ValleyLayer : ParallaxLayer
{
    /// <summary>In units. Keeps a piece below the largest image size of 4,096 pixels in windows up to 5,000 pixels high.</summary>
    const float MaxPieceWidth = 850;

    /// <summary>Hides the seams between pieces that don't end on whole pixels.</summary>
    const float Overlap = 4;

    static readonly ConcurrentDictionary<string, Picture[]> cache = new();

    readonly Picture[] pieces;
    readonly float pieceWidth;

    /// <param name="name">The name of the layer in the map's drawing.</param>
    /// <param name="width">The width of the drawing.</param>
    public ValleyLayer(string name, float parallax, float depth, float width = Valley.TotalWidth) : base(parallax, depth)
    {
        pieces = PiecesOf(name, width);
        pieceWidth = width / pieces.Length;
    }

    public static Picture[] PiecesOf(string name, float width) => cache.GetOrAdd(name, static (name, width) =>
    {
        var drawing = Pictures.Get("map#" + name);
        var count = (int)MathF.Ceiling(width / MaxPieceWidth);
        var pieceWidth = width / count;
        return
        [
            .. Enumerable.Range(0, count).Select(index => drawing.Crop(new(
                index * pieceWidth, drawing.Bounds.Top, (index + 1) * pieceWidth + Overlap, MathF.Min(drawing.Bounds.Bottom, Valley.TotalHeight)))),
        ];
    }, width);

    protected override void OnDraw(DrawContext context, float from, float to)
    {
        for (var index = (int)MathF.Floor(from / pieceWidth); index * pieceWidth < to; index++)
            Paint(context.Canvas, index, context.Alpha);
    }

    void Paint(SKCanvas canvas, int index, float alpha)
    {
        var period = 2 * pieces.Length;
        var indexInPeriod = (index % period + period) % period;
        var isMirrored = indexInPeriod >= pieces.Length;
        var piece = pieces[isMirrored ? period - 1 - indexInPeriod : indexInPeriod];
        var box = SKRect.Create(index * pieceWidth, piece.Bounds.Top, piece.Bounds.Width, piece.Bounds.Height);
        if (!isMirrored)
        {
            piece.Paint(canvas, box, alpha);
            return;
        }
        canvas.Save();
        canvas.Scale(-1, 1, box.Left + pieceWidth / 2, 0);
        piece.Paint(canvas, box, alpha);
        canvas.Restore();
    }
}
