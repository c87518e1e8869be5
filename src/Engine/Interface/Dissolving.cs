namespace Engine;

/// <summary>What stands in it is eaten away by an uneven edge that glows.</summary>
public class Dissolving : Node
{
    /// <summary>0 leaves everything as it is, 1 leaves nothing.</summary>
    public float Amount { get; set => SetLook(ref field, Math.Clamp(value, 0, 1)); }

    public SKColor Glow { get; set => SetLook(ref field, value); } = SKColors.White;

    protected override void DrawChildren(DrawContext context)
    {
        if (Amount >= 1)
            return;
        using (Dissolve.Begin(context.Canvas, SKRect.Create(Size.X, Size.Y), Amount, Glow))
        {
            base.DrawChildren(context);
            // The edge is laid over them when this ends, in the space of the node.
            context.Return(this);
        }
    }
}
