namespace Engine;

/// <summary>
/// A living figure. Without a size it stands on the node's place; with one it stands in the node, as large as it fits. It
/// lives in game time, and breathes until it is told to do something else.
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
