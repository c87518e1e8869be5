namespace Engine;

/// <summary>Dissolves its children along an uneven, glowing edge.</summary>
public class DissolveNode : Node
{
    /// <summary>From 0 (nothing is dissolved) to 1 (nothing is left).</summary>
    public float Amount { get; set => SetAndRedraw(ref field, Math.Clamp(value, 0, 1)); }

    public SKColor Glow { get; set => SetAndRedraw(ref field, value); } = SKColors.White;

    protected override void DrawChildren(DrawContext context)
    {
        if (Amount >= 1)
            return;
        using (DissolveScope.Begin(context.Canvas, SKRect.Create(Size.X, Size.Y), Amount, Glow))
        {
            base.DrawChildren(context);
            // The edge is drawn at the end of this block and needs the canvas in the node's space.
            context.RestoreTransform(this);
        }
    }
}
