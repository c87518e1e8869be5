namespace Engine;

/// <summary>
/// Shows a figure that is idle until another animation is played. It moves in game time. The figure is as large as fits into the node, or
/// stands at the node's position if that has no size.
/// </summary>
public class FigureNode : Node
{
    public FigureNode(FigureLook look)
    {
        Figure = new(look);
        Figure.Play("idle");
    }

    public Figure Figure { get; }

    protected override void OnUpdate()
    {
        if (Figure.Update(Stage!.Loop.DeltaTime))
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        if (Size is { X: > 0, Y: > 0 } size)
            canvas.Concat(Figure.Look.Fit(SKRect.Create(size.X, size.Y)));
        Figure.Draw(canvas, context.Alpha);
        canvas.Restore();
    }
}
