namespace Engine;

public partial class Node
{
    float alpha = 1;
    bool isVisible = true;
    int? zIndex;
    bool clipsChildren;

    /// <summary>Opacity of this node and its descendants, from 0 to 1.</summary>
    public float Alpha { get => alpha; set => SetAndRedraw(ref alpha, value); }

    /// <summary>
    /// Whether node and descendants fade as one picture, so that covered parts don't shine through. This needs a layer while they
    /// are transparent: use it for popups and controls, not for hundreds of nodes.
    /// </summary>
    public bool HasGroupOpacity { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Whether this node and its descendants are drawn and take the pointer. An invisible node is still updated.</summary>
    public bool IsVisible { get => isVisible; set => SetAndRedraw(ref isVisible, value); }

    /// <summary>Whether this node and all its ancestors are visible and active.</summary>
    public bool IsVisibleInTree
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (!node.isVisible)
                    return false;
            return IsActiveInTree;
        }
    }

    /// <summary>
    /// Draws the node after all nodes without a number and those with a lower one, wherever they are in the tree. Null draws it
    /// in the order of the tree. Within a <see cref="WorldView"/>, numbers below 0 lie behind the rest.
    /// </summary>
    public int? ZIndex { get => zIndex; set => SetAndRedraw(ref zIndex, value); }

    /// <summary>Whether children are cut off at this node's edges, for drawing and for the pointer.</summary>
    public bool ClipsChildren { get => clipsChildren; set => SetAndRedraw(ref clipsChildren, value); }

    /// <summary>Requests a new frame. The screen isn't drawn again without it.</summary>
    public void Invalidate()
    {
        if (IsActiveInTree)
            Stage!.Invalidate();
    }

    /// <summary>Draws behind the children. The canvas begins at the node's upper left corner, and its y grows downwards.</summary>
    protected virtual void OnDraw(DrawContext context) { }

    /// <summary>Draws in front of the children.</summary>
    protected virtual void OnDrawForeground(DrawContext context) { }

    /// <summary>Draws the node and its descendants. Override it to put all of them into a mask, a layer or an image.</summary>
    protected internal virtual void DrawTree(DrawContext context)
    {
        if (!isVisible || !active || IsDestroyed || alpha <= 0)
            return;
        if (zIndex is not null && context.TryDefer(this))
            return;
        if (context.IsOutside(this))
            return;

        var outerAlpha = context.Alpha;
        context.Alpha *= alpha;
        if (HasGroupOpacity && context.Alpha < 1)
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

    /// <summary>Transforms the space of <see cref="OnDraw"/> to canvas space.</summary>
    internal Matrix3x2 BoxToCanvas
    {
        get
        {
            var box = Size;
            return new Matrix3x2(1, 0, 0, -1, -pivot.X * box.X, (1 - pivot.Y) * box.Y) * ToCanvas;
        }
    }

    /// <summary>For setters of properties that only change the look.</summary>
    protected void SetAndRedraw<T>(ref T field, T value)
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
                var outer = context.BeginClip(this);
                DrawChildren(context);
                context.EndClip(outer);
            }
            else
            {
                DrawChildren(context);
            }
            context.Enter(this);
        }
        OnDrawForeground(context);
    }
}
