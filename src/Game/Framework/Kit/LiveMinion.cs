using Engine.Figures;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>A minion that lives in the interface. It stands on the lower edge of the node, as large as it fits.</summary>
public class LiveMinion : Node
{
    public LiveMinion(FigureLook look, string animation = "idle")
    {
        Figure = new(look);
        Figure.Play(animation, loops: true);
    }

    /// <summary>Play, queue, mirror, colour: all through it.</summary>
    public Figure Figure { get; }

    protected override void OnUpdate()
    {
        if (Figure.Update(Stage!.Loop.DeltaTime))
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        Figure.Tint = SKColors.White.Faded(context.Alpha);
        canvas.Save();
        canvas.Concat(Figure.Look.Fit(SKRect.Create(Size.X, Size.Y)));
        Figure.Draw(canvas);
        canvas.Restore();
    }
}
