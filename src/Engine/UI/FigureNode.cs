namespace Engine;

/// <summary>
/// Shows an animated figure, at first idle, in game time. It is as large as fits into the node; without a size it stands at
/// the node's position.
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
