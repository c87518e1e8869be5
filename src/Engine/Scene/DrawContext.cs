namespace Engine;

/// <summary>What a node needs to paint itself. One object for a whole picture; nodes must not keep it.</summary>
public sealed class DrawContext
{
    /// <summary>How far pictures may stick out of their nodes.</summary>
    const float Ornaments = 200;

    readonly List<(Node Node, float Alpha)> deferred = [];
    readonly SKPaint fade = new();
    SKCanvas canvas = null!;
    Matrix3x2 canvasToPixels;
    Node? entered;
    Node? deferredNode;
    Node? clip;
    float layerAlpha = 1;
    bool isPlaced;

    /// <summary>The canvas, set up for the node that is being painted.</summary>
    public SKCanvas Canvas
    {
        get
        {
            // Most nodes paint nothing themselves; only those that ask pay for the matrix.
            if (!isPlaced && entered is not null)
            {
                isPlaced = true;
                var toPixels = entered.BoxToCanvas * canvasToPixels;
                canvas.SetMatrix(new SKMatrix(toPixels.M11, toPixels.M21, toPixels.M31, toPixels.M12, toPixels.M22, toPixels.M32, 0, 0, 1));
            }
            return canvas;
        }
    }

    /// <summary>How opaque the node is, everything above it taken into account. Whoever paints multiplies with it.</summary>
    public float Alpha { get; internal set; }

    /// <summary>Game time in seconds, for looks that move by themselves.</summary>
    public double Time { get; internal set; }

    /// <summary>Draws a tree into any canvas.</summary>
    /// <param name="tree">The topmost node.</param>
    /// <param name="target">Where to.</param>
    /// <param name="toPicture">From the scene's canvas (y upwards) to the pixels of the picture (y downwards).</param>
    public void Draw(Node tree, SKCanvas target, Matrix3x2 toPicture)
    {
        var outer = (canvas, canvasToPixels, Alpha, layerAlpha, entered, deferredNode, clip);
        (layerAlpha, clip) = (1, null);
        (canvas, canvasToPixels, Alpha) = (target, toPicture, 1);
        var first = deferred.Count;

        DrawNow(tree);
        DrawDeferred(first);

        (canvas, canvasToPixels, Alpha, layerAlpha, entered, deferredNode, clip) = outer;
        isPlaced = false;
    }

    /// <summary>From here on, what has an order of its own waits for <see cref="EndOrder"/> and not for the whole picture.</summary>
    /// <returns>What <see cref="EndOrder"/> wants back.</returns>
    internal (int First, float LayerAlpha) BeginOrder()
    {
        var outer = (deferred.Count, layerAlpha);
        layerAlpha = 1;
        return outer;
    }

    internal void EndOrder((int First, float LayerAlpha) outer)
    {
        DrawDeferred(outer.First);
        layerAlpha = outer.LayerAlpha;
    }

    /// <summary>Draws a node at once, whatever its order is.</summary>
    internal void DrawNow(Node node)
    {
        deferredNode = node;
        node.DrawTree(this);
    }

    /// <summary>Sets the canvas up for a node's own painting.</summary>
    internal void Enter(Node node)
    {
        entered = node;
        isPlaced = false;
    }

    /// <summary>Sets the canvas up for a node again after its children were drawn.</summary>
    public void Return(Node node)
    {
        Enter(node);
        _ = Canvas;
    }

    /// <summary>Lets nothing show outside of the node from now on.</summary>
    /// <returns>What <see cref="EndClip"/> wants back.</returns>
    internal (int Saved, Node? Outer) Clip(Node node)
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

    /// <summary>Collects what is drawn from now on, to fade it as one picture.</summary>
    /// <returns>What <see cref="EndFade"/> wants back.</returns>
    internal float BeginFade(Node node)
    {
        Enter(node);
        fade.Color = SKColors.White.Faded(Alpha);
        var size = node.Size;
        if (size.X > 0 && size.Y > 0)
            Canvas.SaveLayer(new SKRect(-Ornaments, -Ornaments, size.X + Ornaments, size.Y + Ornaments), fade);
        else
            Canvas.SaveLayer(fade);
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

    /// <summary>
    /// Whether a node lies far outside of what clips it: most of a long list. Ornaments may stick out of a node that is
    /// drawn, so there is room left for them.
    /// </summary>
    internal bool IsOutside(Node node)
    {
        if (clip is null || node.Size is not { X: > 0, Y: > 0 } size)
            return false;
        var place = node.ToCanvas;
        var center = Vector2.Transform(node.Bounds.Center, place);
        var reach = size.Length() / 2 * MathF.Sqrt(MathF.Max(place.M11 * place.M11 + place.M12 * place.M12, place.M21 * place.M21 + place.M22 * place.M22));
        var away = Vector2.Abs(center - clip.CanvasCenter) - new Vector2(reach + Ornaments + clip.Size.Length() / 2);
        return away.X > 0 || away.Y > 0;
    }

    /// <summary>Whether a node with an order of its own waits for its turn.</summary>
    internal bool Defers(Node node)
    {
        if (deferredNode == node)
            return false;
        deferred.Add((node, Alpha * layerAlpha));
        return true;
    }

    void DrawDeferred(int first)
    {
        // The lowest number first, among equals the one that came first. What they hold back themselves joins the queue.
        while (deferred.Count > first)
        {
            var next = first;
            for (var i = first + 1; i < deferred.Count; i++)
                if (deferred[i].Node.Order < deferred[next].Node.Order)
                    next = i;
            (var node, Alpha) = deferred[next];
            deferred.RemoveAt(next);
            DrawNow(node);
        }
    }
}
