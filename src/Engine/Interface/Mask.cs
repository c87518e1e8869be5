namespace Engine;

/// <summary>Its children show only where a picture, stretched over the node, is opaque.</summary>
public class Mask(Picture? picture) : Node
{
    /// <summary>Without one everything shows.</summary>
    public Picture? Picture { get; set => SetLook(ref field, value); } = picture;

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
            // The mask is laid over them when this ends, in the space of the node.
            context.Return(this);
        }
    }
}
