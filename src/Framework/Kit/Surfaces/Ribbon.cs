/*
 * Draws a ribbon from back to front: tails, folds, then the golden edge and the coloured band that
 * cover their inner ends. The paths of tails and folds are kept between draws and rebuilt in
 * OnDraw when the width differs from pathWidth, which the Tail setter resets to force this. The
 * title sits in a row that also determines the measured width.
 */
namespace Brindlefog.Framework;

/// <summary>A ribbon with a title. Its tails reach beyond both sides of the node.</summary>
public class Ribbon : Node
{
    const float Notch = 22;

    readonly ContentRow row;
    readonly DynamicFont label;
    SKPath? tails;
    SKPath? folds;

    /// <summary>The width for which the paths were created; 0 if they must be created again.</summary>
    float pathWidth;

    public Ribbon(string key = "", float textSize = 54)
    {
        Height = 98;
        MinSize = new(220, 0);
        Add(row = new ContentRow(0, 30, InvalidateMeasure)
        {
            PinnedTo = Anchors.FullWidth,
            Position = new(0, 2),
            Children = [(label = new DynamicFont(FontStyle.Title1, key) { FontSize = textSize, Shrinks = true })],
        });
    }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.Text = value; }

    public float? TextSize { get => label.FontSize; set => label.FontSize = value; }

    /// <summary>
    /// Takes the row's width but no more than is offered, where the label can shrink. The height is
    /// fixed in the constructor, hence 0.
    /// </summary>
    protected override Vector2 MeasureContent(float width) => new(MathF.Min(width, row.Measure().X), 0);

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var width = Size.X;
        // Must come before the paths are used, as they are null until the first call.
        if (pathWidth != width)
            CreatePaths(width);
        canvas.DrawOutlinedPath(tails!, Palette.RibbonTail);
        canvas.DrawOutlinedPath(folds!, Palette.RibbonFold);
        canvas.DrawOutlinedBox(3, 3, width - 6, 92, 16, ButtonColor.Gold.Bottom);
        canvas.DrawGradientBox(6, 6, width - 12, 86, 13, ButtonColor.Gold.Top, ButtonColor.Gold.Bottom);
        canvas.DrawGradientBox(11, 11, width - 22, 76, 9, Palette.RibbonTop, Palette.RibbonBottom);
        canvas.DrawBox(18, 15, width - 36, 8, 4, Palette.RibbonLight.MultiplyAlpha(.6f));
    }

    /// <summary>How far each tail reaches beyond the node.</summary>
    public float Tail
    {
        get;
        set
        {
            field = value;
            pathWidth = 0;
            Invalidate();
        }
    } = 54;

    void CreatePaths(float width)
    {
        pathWidth = width;
        tails?.Dispose();
        folds?.Dispose();
        using var builder = new SKPathBuilder();
        // Points are for the left end. With a tail of 54 the tips lie at -54 and the notch at -32.
        AddBothEnds([new(36, 30), new(-Tail, 30), new(Notch - Tail, 71), new(-Tail, 112), new(36, 112)]);
        // Detach empties the builder, so the folds can be built with it next.
        tails = builder.Detach();
        AddBothEnds([new(10, 94), new(36, 112), new(36, 94)]);
        folds = builder.Detach();

        void AddBothEnds(SKPoint[] points)
        {
            builder.AddPoly(points, close: true);
            // Mirrors the points: at width 300, a tip at -54 becomes 354.
            builder.AddPoly([.. points.Select(point => new SKPoint(width - point.X, point.Y))], close: true);
        }
    }
}
