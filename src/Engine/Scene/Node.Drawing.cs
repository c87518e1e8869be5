namespace Engine;

public partial class Node
{
    float alpha = 1;
    bool isVisible = true;
    int? order;
    bool clipsChildren;

    /// <summary>How opaque this node and all below it are, from 0 to 1.</summary>
    public float Alpha { get => alpha; set => SetLook(ref alpha, value); }

    /// <summary>
    /// Whether it fades as one picture, so that nothing in it shines through what covers it. It costs a layer while it is
    /// transparent: for popups and controls, not for hundreds of nodes.
    /// </summary>
    public bool FadesAsOne { get; set => SetLook(ref field, value); }

    /// <summary>Whether this node and all below it are drawn and take the pointer. An invisible node is still updated.</summary>
    public bool IsVisible { get => isVisible; set => SetLook(ref isVisible, value); }

    /// <summary>Whether it and all above it are visible and active.</summary>
    public bool IsShown
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (!node.isVisible)
                    return false;
            return IsActive;
        }
    }

    /// <summary>
    /// Takes this node out of its parent's drawing order: what has a higher number lies above everything with a lower one,
    /// wherever they stand in the tree. Without a number a node lies where its parent lies (0).
    /// </summary>
    public int? Order { get => order; set => SetLook(ref order, value); }

    /// <summary>Whether the children end at this node's edges, for the eye and for the pointer.</summary>
    public bool ClipsChildren { get => clipsChildren; set => SetLook(ref clipsChildren, value); }

    /// <summary>The screen is drawn again only after somebody who is on it said that it looks different.</summary>
    public void Invalidate()
    {
        if (IsActive)
            Stage!.Invalidate();
    }

    /// <summary>
    /// Paints the node's own picture below its children, on a canvas whose origin is its upper left corner, x to the right, y
    /// downwards, as pictures and texts have it.
    /// </summary>
    protected virtual void OnDraw(DrawContext context) { }

    /// <summary>Paints what lies above the children.</summary>
    protected virtual void OnDrawAbove(DrawContext context) { }

    /// <summary>Draws the node with all below it. To be overridden by whoever puts the whole into a mask, a layer or a picture.</summary>
    protected internal virtual void DrawTree(DrawContext context)
    {
        if (!isVisible || !active || IsDestroyed || alpha <= 0)
            return;
        if (order is not null && context.Defers(this))
            return;
        if (context.IsOutside(this))
            return;

        var outerAlpha = context.Alpha;
        context.Alpha *= alpha;
        if (FadesAsOne && context.Alpha < 1)
        {
            var outer = context.BeginFade(this);
            DrawContent(context);
            context.EndFade(outer);
        }
        else
        {
            DrawContent(context);
        }
        context.Alpha = outerAlpha;
    }

    protected virtual void DrawChildren(DrawContext context)
    {
        for (var i = 0; i < children.Count; i++)
            children[i].DrawTree(context);
    }

    /// <summary>From the canvas of <see cref="OnDraw"/> to the scene's canvas.</summary>
    internal Matrix3x2 BoxToCanvas
    {
        get
        {
            var box = Size;
            return new Matrix3x2(1, 0, 0, -1, -pivot.X * box.X, (1 - pivot.Y) * box.Y) * ToCanvas;
        }
    }

    /// <summary>For the setter of whatever only changes the look.</summary>
    protected void SetLook<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }

    void DrawContent(DrawContext context)
    {
        context.Enter(this);
        OnDraw(context);
        if (children.Count > 0)
        {
            if (clipsChildren)
            {
                var outer = context.Clip(this);
                DrawChildren(context);
                context.EndClip(outer);
            }
            else
            {
                DrawChildren(context);
            }
            context.Enter(this);
        }
        OnDrawAbove(context);
    }
}
