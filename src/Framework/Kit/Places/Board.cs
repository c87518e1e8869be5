namespace Brindlefog.Framework;

/// <summary>
/// Things on a board, a note or whatever else a place is made of: a drawing whose edges keep their width while its middle
/// stretches behind the content.
/// </summary>
/// <param name="picture">Its name.</param>
/// <param name="slices">The width of its edges.</param>
/// <param name="padding">Between the drawing's outer edge and the content; as wide as the edges where it isn't said.</param>
public class Board(string picture, Edges slices, Edges? padding = null) : Stack(padding ?? slices)
{
    readonly Picture drawing = Pictures.Get(picture);

    protected override bool TakesAllRoom => false;

    protected override void OnDraw(DrawContext context) =>
        drawing.PaintSliced(context.Canvas, SKRect.Create(Size.X, Size.Y), slices, context.Alpha);
}
