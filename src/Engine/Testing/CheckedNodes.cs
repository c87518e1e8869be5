namespace Engine;

/// <summary>Properties of nodes for <see cref="ControlCheck"/> and <see cref="TextCheck"/>.</summary>
static class CheckedNodes
{
    /// <summary>Canvas units that may be missing at the edge of the window.</summary>
    const float Tolerance = 1;

    extension(Node node)
    {
        /// <summary>Whether it takes the pointer on the whole window, like the backdrop of a popup.</summary>
        public bool IsPopupBackdrop => node is { BlocksPointer: true } and not ScrollArea && node.CoversWindow;

        /// <summary>Whether it covers the whole window.</summary>
        public bool CoversWindow
        {
            get
            {
                var (min, max) = (node.Stage!.WindowArea.Min + new Vector2(Tolerance), node.Stage.WindowArea.Max - new Vector2(Tolerance));
                return node.Contains(min) && node.Contains(max) && node.Contains(new(min.X, max.Y)) && node.Contains(new(max.X, min.Y));
            }
        }

        /// <summary>The axis-aligned rectangle on the canvas around a part of the node.</summary>
        public Rect GetCanvasBounds(Vector2 min, Vector2 max)
        {
            var (a, b) = (node.LocalToCanvas(min), node.LocalToCanvas(max));
            var (c, d) = (node.LocalToCanvas(new(min.X, max.Y)), node.LocalToCanvas(new(max.X, min.Y)));
            return new(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }
}
