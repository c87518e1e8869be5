namespace Brindlefog.Framework;

/// <summary>
/// Content on a drawing, such as a board or a note. The drawing stretches in the middle, while its edges keep their width.
/// </summary>
/// <param name="picture">Name of the drawing.</param>
/// <param name="slices">Width of the edges.</param>
/// <param name="padding">From the outer edge to the content; null for the width of the edges.</param>
public class NineSlicePanel(string picture, EdgeInsets slices, EdgeInsets? padding = null) : Stack(padding ?? slices)
{
    readonly Picture drawing = Pictures.Get(picture);

    protected override bool StretchesByDefault => false;

    protected override void OnDraw(DrawContext context) =>
        drawing.PaintSliced(context.Canvas, SKRect.Create(Size.X, Size.Y), slices, context.Alpha);
}
