using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// A strip of the landscape in pieces. Far ones move slower than the ground. Beyond its ends the strip goes on as in a mirror, so
/// no window is wider than the valley.
/// </summary>
sealed class ValleyLayer : Node
{
    /// <summary>Sharp in windows up to 5,000 pixels high.</summary>
    const float WidestPiece = 850;

    /// <summary>Hides the seams where pieces don't end on whole pixels.</summary>
    const float Overlap = 4;

    static readonly ConcurrentDictionary<string, Picture[]> known = new();

    readonly Picture[] pieces;
    readonly float pace;
    readonly float step;

    /// <param name="name">Of the part in the map's drawing.</param>
    /// <param name="pace">Its way, compared with that of the ground.</param>
    /// <param name="depth">Where it stands among the others.</param>
    /// <param name="width">How far it is drawn.</param>
    public ValleyLayer(string name, float pace, float depth, float width = Valley.WholeWidth)
    {
        pieces = PiecesOf(name, width);
        this.pace = pace;
        step = width / pieces.Length;
        Position = new(0, depth);
        LetsPointerThrough = true;
    }

    public static Picture[] PiecesOf(string name, float width) => known.GetOrAdd(name, static (name, width) =>
    {
        var whole = Pictures.Get("map#" + name);
        var count = (int)MathF.Ceiling(width / WidestPiece);
        var step = width / count;
        return
        [
            .. Enumerable.Range(0, count).Select(index => whole.Cut(new(
                index * step, whole.Bounds.Top, (index + 1) * step + Overlap, MathF.Min(whole.Bounds.Bottom, Valley.WholeHeight)))),
        ];
    }, width);

    protected override void OnDraw(DrawContext context)
    {
        var valley = (Valley)Parent!;
        var (from, to) = valley.Sight(pace);
        var canvas = context.Canvas;
        canvas.Save();
        // From the node's place to the upper left corner of the layer.
        canvas.Translate(valley.Scroll * (1 - pace), Position.Y - Valley.WholeHeight);
        for (var index = (int)MathF.Floor(from / step); index * step < to; index++)
            Paint(canvas, index, context.Alpha);
        canvas.Restore();
    }

    void Paint(SKCanvas canvas, int index, float alpha)
    {
        var round = 2 * pieces.Length;
        var place = (index % round + round) % round;
        var isMirrored = place >= pieces.Length;
        var piece = pieces[isMirrored ? round - 1 - place : place];
        var box = SKRect.Create(index * step, piece.Bounds.Top, piece.Bounds.Width, piece.Bounds.Height);
        if (!isMirrored)
        {
            piece.Paint(canvas, box, alpha);
            return;
        }
        canvas.Save();
        canvas.Scale(-1, 1, box.Left + step / 2, 0);
        piece.Paint(canvas, box, alpha);
        canvas.Restore();
    }
}
