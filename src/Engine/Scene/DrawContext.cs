using System.Numerics;
using SkiaSharp;

namespace Engine.Scene;

/// <summary>What a node needs to paint itself. One object for a whole picture; nodes must not keep it.</summary>
public sealed class DrawContext
{
    readonly List<(Node Node, float Alpha)> deferred = [];
    Matrix3x2 canvasToPixels;
    Node? deferredNode;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>How opaque the node is, everything above it taken into account. Whoever paints multiplies with it.</summary>
    public float Alpha { get; internal set; }

    /// <summary>Pixels for one unit of the node that is being painted.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>Game time in seconds, for looks that move by themselves.</summary>
    public double Time { get; internal set; }

    /// <summary>Draws a tree into any canvas.</summary>
    /// <param name="tree">The topmost node.</param>
    /// <param name="canvas">Where to.</param>
    /// <param name="toPixels">From the scene's canvas (y upwards) to the pixels of the picture (y downwards).</param>
    public void Draw(Node tree, SKCanvas canvas, Matrix3x2 toPixels)
    {
        (var outerCanvas, var outerPixels, var outerAlpha) = (Canvas, canvasToPixels, Alpha);
        (Canvas, canvasToPixels, Alpha) = (canvas, toPixels, 1);
        var first = deferred.Count;

        tree.DrawTree(this);
        DrawDeferred(first);

        (Canvas, canvasToPixels, Alpha) = (outerCanvas, outerPixels, outerAlpha);
    }

    /// <summary>Sets the canvas up for a node's own painting.</summary>
    internal void Enter(Node node)
    {
        var matrix = node.BoxToCanvas * canvasToPixels;
        PixelsPerUnit = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        Canvas.SetMatrix(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
    }

    internal int Clip(Node node)
    {
        var count = Canvas.Save();
        var size = node.Size;
        Canvas.ClipRect(new SKRect(0, 0, size.X, size.Y), antialias: true);
        return count;
    }

    internal void EndClip(int count) => Canvas.RestoreToCount(count);

    /// <summary>Whether a node with an order of its own waits for its turn.</summary>
    internal bool Defers(Node node)
    {
        if (deferredNode == node)
            return false;
        deferred.Add((node, Alpha));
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
            deferredNode = node;
            node.DrawTree(this);
        }
        deferredNode = null;
    }
}
