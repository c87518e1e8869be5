namespace Engine;

/// <summary>Covers the whole window, even where it is larger than the canvas: for backgrounds.</summary>
public class FullWindowNode : Node
{
    public FullWindowNode()
    {
        PinnedTo = Anchors.BottomLeft;
        Pivot = Vector2.Zero;
    }

    /// <summary>Also true outside of the window, otherwise the Tab key could reach controls there that lie behind this node.</summary>
    public override bool Contains(Vector2 canvasPoint) => true;

    protected override void OnCreated()
    {
        Stage!.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Stage!.Resized -= Fit;

    void Fit()
    {
        var area = Stage!.WindowArea;
        Size = area.Size;
        CanvasPosition = area.Min;
    }
}
