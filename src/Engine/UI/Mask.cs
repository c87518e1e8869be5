namespace Engine;

/// <summary>Shows its children only where a picture, stretched over the node, is opaque.</summary>
public class Mask(Picture? picture) : Node
{
    /// <summary>Null shows everything.</summary>
    public Picture? Picture { get; set => SetAndRedraw(ref field, value); } = picture;

    protected override void DrawChildren(DrawContext context)
    {
        if (Picture is null)
        {
            base.DrawChildren(context);
            return;
        }
        var canvas = context.Canvas;
        using (Picture.Mask(canvas, SKRect.Create(Size.X, Size.Y)))
        {
            base.DrawChildren(context);
            // The mask is drawn at the end of this block and needs the canvas in the node's space.
            context.RestoreTransform(this);
        }
    }
}
