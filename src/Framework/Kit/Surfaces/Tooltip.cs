/*
 * Draws a bubble behind a title and a text, with a tip on its upper or lower edge. The outline is
 * cached and rebuilt when the size or the tip's position has changed; the direction isn't part of
 * that state, because Paint mirrors the same path. The tip lies outside the node's own bounds.
 */
namespace Brindlefog.Framework;

/// <summary>Explains an element. Its tip points up or down at that element.</summary>
public class Tooltip : Stack
{
    const float TipHeight = 22;

    /// <summary>Least distance from the middle of the tip to the sides, so that it doesn't touch the round corners.</summary>
    const float TipMargin = 46;

    SKPath? shape;

    /// <summary>The values for which the shape was created.</summary>
    (Vector2 Size, float TipPosition) shapeState;

    public Tooltip(string textKey = "") : base(new EdgeInsets(28, 20))
    {
        // Keeps the clamp in OnDraw valid: below a width of 92 its lower limit would exceed the
        // upper one, and Math.Clamp would throw.
        MinSize = new(2 * TipMargin, 0);
        MaxSize = new(520, float.PositiveInfinity);
        IgnoresPointer = true;
        Children =
        [
            new Column
            {
                Align = Alignment.Start,
                Children =
                [
                    (TitleLabel = new DynamicFont(FontStyle.Value) { FontSize = 30, Color = Palette.Gold, Shrinks = true }),
                    (Label = new DynamicFont(FontStyle.DescriptionLight, textKey) { FontSize = 28 }),
                ],
            },
            new SpringIn(),
        ];
    }

    public LocalizedText TitleLabel { get; }

    public LocalizedText Label { get; }

    public string Title { get => TitleLabel.Text; set => TitleLabel.Text = value; }

    public string Text { get => Label.Text; set => Label.Text = value; }

    /// <summary>Position of the tip, from 0 at the left edge to 1 at the right one.</summary>
    public float TipPosition { get; set => SetAndRedraw(ref field, value); } = .5f;

    public bool PointsDown { get; set => SetAndRedraw(ref field, value); }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        if (shapeState != (Size, TipPosition))
        {
            shapeState = (Size, TipPosition);
            shape?.Dispose();
            // At width 400, position 0 gives 46 instead of 0, and position 1 gives 354 instead of
            // 400.
            shape = CreateShape(width, height, Math.Clamp(width * TipPosition, TipMargin, width - TipMargin));
        }
        canvas.Save();
        // Moved before Paint mirrors anything, so the shadow falls downwards whichever way the tip
        // points.
        canvas.Translate(0, 9);
        Paint(canvas, height, static (canvas, shape) => canvas.DrawPath(shape, Paints.Fill(Palette.Night.MultiplyAlpha(.45f))));
        canvas.Restore();
        Paint(canvas, height, static (canvas, shape) => canvas.DrawOutlinedPath(shape, Palette.Rim));
        canvas.DrawBox(10, 10, width - 20, height - 20, 14, Palette.Night);
    }

    /// <summary>
    /// Mirrors about the middle height, so a tip at y = -19 lands at height + 19. Needs the shape
    /// that OnDraw creates beforehand.
    /// </summary>
    void Paint(SKCanvas canvas, float height, Action<SKCanvas, SKPath> paint)
    {
        canvas.Save();
        if (PointsDown)
            canvas.Scale(1, -1, 0, height / 2);
        paint(canvas, shape!);
        canvas.Restore();
    }

    /// <summary>
    /// The tip's base is 40 wide. At the smallest distance, 46, it starts at 26, just past the
    /// corner's end at 23.
    /// </summary>
    static SKPath CreateShape(float width, float height, float tip)
    {
        var (right, bottom) = (width - 3, height - 3);
        return SKPath.ParseSvgPathData(FormattableString.Invariant(
            $"""
            M23 3 H{tip - 20} L{tip} {3 - TipHeight} L{tip + 20} 3
            H{right - 20} Q{right} 3 {right} 23
            V{bottom - 20} Q{right} {bottom} {right - 20} {bottom}
            H23 Q3 {bottom} 3 {bottom - 20}
            V23 Q3 3 23 3 Z
            """));
    }
}
