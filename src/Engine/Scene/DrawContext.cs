namespace Engine;

/// <summary>The canvas and the state that nodes draw with. All nodes share one object, so don't keep it.</summary>
public sealed class DrawContext
{
    /// <summary>Canvas units by which pictures may reach beyond their nodes.</summary>
    const float Overflow = 200;

    readonly List<(Node Node, float Alpha)> deferred = [];
    readonly SKPaint fadePaint = new();
    SKCanvas canvas = null!;
    Matrix3x2 canvasToPixels;
    Node? currentNode;

    /// <summary>Isn't queued again, although it may have a <see cref="Node.ZIndex"/>.</summary>
    Node? nodeToDrawNow;

    Node? clip;

    /// <summary>Opacity of the open layers that end before the queued nodes are drawn. It is multiplied into the opacity of these nodes.</summary>
    float layerAlpha = 1;

    bool isMatrixSet;

    /// <summary>The canvas, in the space of the node that is being drawn.</summary>
    public SKCanvas Canvas
    {
        get
        {
            // Set the matrix only on request, because most nodes draw nothing themselves.
            if (!isMatrixSet && currentNode is not null)
            {
                isMatrixSet = true;
                var toPixels = currentNode.BoxToCanvas * canvasToPixels;
                canvas.SetMatrix(new SKMatrix(toPixels.M11, toPixels.M21, toPixels.M31, toPixels.M12, toPixels.M22, toPixels.M32, 0, 0, 1));
            }
            return canvas;
        }
    }

    /// <summary>The node's opacity, including that of its ancestors. Multiply your colours with it.</summary>
    public float Alpha { get; internal set; }

    /// <summary>Game time in seconds, for pictures that are always in motion.</summary>
    public double Time { get; internal set; }

    /// <summary>Draws a tree onto any canvas.</summary>
    /// <param name="canvasToTarget">Transforms canvas space (y upwards) to the pixels of the target (y downwards).</param>
    public void Draw(Node tree, SKCanvas target, Matrix3x2 canvasToTarget)
    {
        var outer = (canvas, canvasToPixels, Alpha, layerAlpha, currentNode, nodeToDrawNow, clip);
        (layerAlpha, clip) = (1, null);
        (canvas, canvasToPixels, Alpha) = (target, canvasToTarget, 1);
        var first = deferred.Count;

        DrawNow(tree);
        DrawDeferred(first);

        (canvas, canvasToPixels, Alpha, layerAlpha, currentNode, nodeToDrawNow, clip) = outer;
        isMatrixSet = false;
    }

    /// <summary>Lets <see cref="EndZOrder"/> draw the nodes with a <see cref="Node.ZIndex"/> that follow from here on.</summary>
    /// <returns>The argument for <see cref="EndZOrder"/>.</returns>
    internal (int First, float LayerAlpha) BeginZOrder()
    {
        var outer = (deferred.Count, layerAlpha);
        // The layers that are open now are still open in EndZOrder, so they fade the queued nodes themselves.
        layerAlpha = 1;
        return outer;
    }

    internal void EndZOrder((int First, float LayerAlpha) outer)
    {
        DrawDeferred(outer.First);
        layerAlpha = outer.LayerAlpha;
    }

    /// <summary>Draws a node now, whatever its <see cref="Node.ZIndex"/>.</summary>
    internal void DrawNow(Node node)
    {
        nodeToDrawNow = node;
        node.DrawTree(this);
    }

    /// <summary>Switches <see cref="Canvas"/> to the space of a node.</summary>
    internal void Enter(Node node)
    {
        currentNode = node;
        isMatrixSet = false;
    }

    /// <summary>Switches the canvas back to the space of a node after its children were drawn, for a layer that is still open.</summary>
    public void RestoreTransform(Node node)
    {
        Enter(node);
        // Reading the property sets the matrix.
        _ = Canvas;
    }

    /// <summary>Clips everything that follows to the rectangle of a node.</summary>
    /// <returns>The argument for <see cref="EndClip"/>.</returns>
    internal (int Saved, Node? Outer) BeginClip(Node node)
    {
        var size = node.Size;
        var outer = (Canvas.Save(), clip);
        canvas.ClipRect(new SKRect(0, 0, size.X, size.Y), antialias: true);
        clip = node;
        return outer;
    }

    internal void EndClip((int Saved, Node? Outer) outer)
    {
        canvas.RestoreToCount(outer.Saved);
        clip = outer.Outer;
    }

    /// <summary>Collects everything that follows in a layer, to fade it as one picture.</summary>
    /// <returns>The argument for <see cref="EndFade"/>.</returns>
    internal float BeginFade(Node node)
    {
        Enter(node);
        fadePaint.Color = SKColors.White.MultiplyAlpha(Alpha);
        var size = node.Size;
        if (size.X > 0 && size.Y > 0)
            Canvas.SaveLayer(new SKRect(-Overflow, -Overflow, size.X + Overflow, size.Y + Overflow), fadePaint);
        else
            Canvas.SaveLayer(fadePaint);
        var outer = layerAlpha;
        layerAlpha *= Alpha;
        Alpha = 1;
        return outer;
    }

    internal void EndFade(float outer)
    {
        canvas.Restore();
        layerAlpha = outer;
    }

    /// <summary>Whether a node lies entirely outside of the clip and can be skipped, like most of a long list.</summary>
    internal bool IsOutside(Node node)
    {
        if (clip is null || node.Size is not { X: > 0, Y: > 0 })
            return false;
        var distance = Vector2.Abs(node.CanvasCenter - clip.CanvasCenter);
        return Math.Max(distance.X, distance.Y) > GetCanvasRadius(node) + GetCanvasRadius(clip) + Overflow;
    }

    /// <summary>Queues a node with a <see cref="Node.ZIndex"/>. Returns false if the node must be drawn now.</summary>
    internal bool TryDefer(Node node)
    {
        if (nodeToDrawNow == node)
            return false;
        deferred.Add((node, Alpha * layerAlpha));
        return true;
    }

    /// <summary>The radius of a circle around the node, in canvas units.</summary>
    static float GetCanvasRadius(Node node)
    {
        var toCanvas = node.ToCanvas;
        var scaleX = new Vector2(toCanvas.M11, toCanvas.M12).Length();
        var scaleY = new Vector2(toCanvas.M21, toCanvas.M22).Length();
        return node.Size.Length() / 2 * Math.Max(scaleX, scaleY);
    }

    void DrawDeferred(int first)
    {
        // Lowest ZIndex first, equal ones in the order in which they were queued. Drawing a node may queue others.
        while (deferred.Count > first)
        {
            var next = first;
            for (var i = first + 1; i < deferred.Count; i++)
            {
                if (deferred[i].Node.ZIndex < deferred[next].Node.ZIndex)
                    next = i;
            }
            (var node, Alpha) = deferred[next];
            deferred.RemoveAt(next);
            DrawNow(node);
        }
    }
}
